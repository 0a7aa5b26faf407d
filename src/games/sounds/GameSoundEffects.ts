// Short sounds that give way to content audio and fail silently. Every stop raises `sequence`; a
// start that finds it changed after a wait gives up.

import type { AudioActivity } from '../../core/audio/contentAudioActivity';
import type { AudioPlayerHandle } from '../../core/audio/playerHandle';
import { logFailure } from '../../core/logging/logger';
import { createListeners } from '../../core/state/store';
import { isInFront } from '../../platform/appPhase';
import { GAME_SOUNDS, type GameSound, SOUND_NAMES } from './soundTable';

type Player = Pick<AudioPlayerHandle, 'subscribe' | 'play' | 'pause' | 'seek' | 'release'>;

interface GameSoundPorts {
  configurePlayback(): Promise<void>;
  activateAudio(): Promise<void>;
  createPlayer(sound: GameSound): Player;
  readSwitch(): Promise<boolean | null>;
  storeSwitch(on: boolean): Promise<void>;
  appState(): string;
  onAppStateChange(listener: (state: string) => void): () => void;
  readonly contentAudio: AudioActivity;
}

interface GameSoundRequest {
  readonly sound: GameSound;
  readonly sequence: number;
  readonly time: number;
}

const TAP_GAP_MS = 80;
const SAFETY_MS = 1000;

function quietly(action: () => void): void {
  try {
    action();
  } catch {
    // A player that can be neither paused nor released is gone already.
  }
}

export class GameSoundEffects {
  private enabled = true;
  private hydrated = false;
  private preferenceVersion = 0;
  private users = 0;
  private foreground = true;
  private sequence = 0;
  private lastTap = Number.NEGATIVE_INFINITY;
  private pending: GameSoundRequest | null = null;
  private starting: GameSoundRequest | null = null;
  private current: Player | null = null;
  private currentSound: GameSound | null = null;
  private statusCleanup: (() => void) | null = null;
  private readonly players = new Map<GameSound, Player>();
  private preparation: Promise<void> | null = null;
  private hydration: Promise<void> | null = null;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private cleanups: (() => void)[] = [];
  private readonly listeners = createListeners();

  constructor(private readonly ports: GameSoundPorts) {}

  readonly getEnabled = (): boolean => this.enabled;
  readonly subscribe = this.listeners.subscribe;

  readonly setEnabled = (on: boolean): void => {
    this.preferenceVersion += 1;
    this.enabled = on;
    this.hydrated = true;
    if (!on) this.stop();
    this.listeners.notify();
    void this.ports.storeSwitch(on);
  };

  readonly acquire = (): (() => void) => {
    this.users += 1;
    if (this.users === 1) this.open();
    let released = false;
    return () => {
      if (released) return;
      released = true;
      this.stop();
      this.users -= 1;
      if (this.users > 0) return;
      this.releasePlayers();
      for (const cleanup of this.cleanups.splice(0)) cleanup();
    };
  };

  readonly play = (sound: GameSound): void => {
    if (!this.allowed()) return;
    const time = Date.now();
    if (sound === 'tap' && time - this.lastTap < TAP_GAP_MS) {
      if ([this.pending?.sound, this.currentSound].some((one) => one && one !== 'tap')) this.stop();
      return;
    }
    this.stop();
    if (sound === 'tap') {
      if (this.ports.contentAudio.active) return;
      this.lastTap = time;
    }
    const request = { sound, sequence: this.sequence, time };
    this.pending = request;
    this.timer = setTimeout(() => {
      if (this.pending === request) this.stop();
    }, GAME_SOUNDS[sound].waitingLimit);
    void this.start(request);
  };

  readonly stop = (): void => {
    this.sequence += 1;
    this.pending = null;
    this.pauseCurrent();
    clearTimeout(this.timer);
  };

  private allowed(): boolean {
    return this.users > 0 && this.foreground && this.enabled && this.hydrated;
  }

  private mayPlayNow(): boolean {
    return this.allowed() && !this.ports.contentAudio.active;
  }

  private open(): void {
    const { ports } = this;
    this.foreground = isInFront(ports.appState());
    this.cleanups = [
      ports.onAppStateChange((state) => {
        this.foreground = state === 'active';
        if (this.foreground) return;
        this.stop();
        this.releasePlayers();
      }),
      ports.contentAudio.subscribe(() => {
        if (ports.contentAudio.active) {
          this.pauseCurrent();
          if (this.pending?.sound === 'tap') this.pending = null;
        } else {
          // One clip may be followed by the next in the same turn.
          void Promise.resolve().then(() => this.pending && this.start(this.pending));
        }
      }),
    ];
    this.hydrate()
      .then(() => (this.mayPlayNow() ? this.prepare() : undefined))
      // The first sound that is asked for prepares again.
      .catch(logFailure);
  }

  private async hydrate(): Promise<void> {
    if (this.hydrated) return;
    const version = this.preferenceVersion;
    this.hydration ??= this.ports
      .readSwitch()
      .catch(() => this.enabled)
      .then((stored) => {
        if (version === this.preferenceVersion) this.enabled = stored !== false;
        this.hydrated = true;
        this.listeners.notify();
      });
    await this.hydration;
  }

  private prepare(): Promise<void> {
    if (this.preparation) return this.preparation;
    const preparation = this.makePlayers().catch((failure: unknown) => {
      if (this.preparation === preparation) this.preparation = null;
      throw failure;
    });
    this.preparation = preparation;
    return preparation;
  }

  private async makePlayers(): Promise<void> {
    await this.ports.configurePlayback();
    if (!this.mayPlayNow()) return;
    await this.ports.activateAudio();
    if (this.allowed()) for (const sound of SOUND_NAMES) this.playerOf(sound);
  }

  private playerOf(sound: GameSound): Player {
    const player = this.players.get(sound) ?? this.ports.createPlayer(sound);
    this.players.set(sound, player);
    return player;
  }

  private async start(request: GameSoundRequest): Promise<void> {
    const { length, waitingLimit } = GAME_SOUNDS[request.sound];
    const isCurrent = () =>
      this.mayPlayNow() &&
      this.pending === request &&
      request.sequence === this.sequence &&
      Date.now() - request.time < waitingLimit;
    if (!isCurrent() || this.starting === request) return;
    this.starting = request;
    try {
      await this.prepare();
      if (!isCurrent()) return;
      const player = this.playerOf(request.sound);
      await player.seek(0);
      if (!isCurrent()) return;
      this.pending = null;
      this.current = player;
      this.currentSound = request.sound;
      clearTimeout(this.timer);
      const end = () => {
        if (this.current !== player) return;
        this.pauseCurrent();
        clearTimeout(this.timer);
      };
      this.statusCleanup = player.subscribe(({ didJustFinish, playbackState }) => {
        if (didJustFinish || playbackState === 'error' || playbackState === 'failed') end();
      });
      player.play();
      this.timer = setTimeout(end, length + SAFETY_MS);
    } catch {
      if (request.sequence === this.sequence) this.stop();
    } finally {
      if (this.starting === request) this.starting = null;
    }
  }

  private pauseCurrent(): void {
    const player = this.current;
    this.statusCleanup?.();
    this.statusCleanup = this.current = this.currentSound = null;
    quietly(() => player?.pause());
  }

  private releasePlayers(): void {
    for (const player of this.players.values()) quietly(() => player.release());
    this.players.clear();
    this.preparation = null;
  }
}
