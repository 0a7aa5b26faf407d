/*
 * Wraps one platform player and guards the end of its life. Commands such as `play` and `seek`
 * reach the player through `live`, which throws once `release` has run, while the getters go
 * through `status` and then answer with a fixed idle status. `release` may be called repeatedly,
 * and it logs platform errors instead of passing them on.
 */
import type { AudioSource, PlatformPlayer, PlayerStatus } from '../../platform/audioTypes';
import { createLogger } from '../logging/logger';
import { AudioFoundationError } from './audioError';

export type { PlayerStatus };

const log = createLogger('audio-service');

/**
 * Compared exactly: 0.75 is accepted, 0.7 throws.
 */
const LEARNING_RATES: readonly number[] = [1, 0.6, 0.65, 0.75, 0.8];

const RELEASED_STATUS: PlayerStatus = {
  playbackState: 'idle',
  isLoaded: false,
  isBuffering: false,
  playing: false,
  didJustFinish: false,
  currentTime: 0,
  duration: 0,
};

/** One platform player that refuses use after its release, where the platform would crash. */
export class AudioPlayerHandle {
  readonly id: string;
  private readonly player: PlatformPlayer;
  private released = false;

  constructor(player: PlatformPlayer) {
    this.id = player.id;
    this.player = player;
  }

  /**
   * Never throws because of a release, so a late poll or a finished seek may still read it.
   */
  get status(): PlayerStatus {
    return this.released ? RELEASED_STATUS : this.player.status();
  }
  get isPlaying(): boolean {
    return this.status.playing;
  }
  get isBuffering(): boolean {
    return this.status.isBuffering;
  }
  get isLoaded(): boolean {
    return this.status.isLoaded;
  }
  get currentTime(): number {
    return this.status.currentTime;
  }
  get duration(): number {
    return this.status.duration;
  }

  subscribe(listener: (status: PlayerStatus) => void): () => void {
    return this.player.subscribe(listener);
  }

  play(): void {
    this.live().play();
  }

  resume(): void {
    this.play();
  }

  pause(): void {
    this.live().pause();
  }

  /**
   * Pauses and rewinds but keeps the player loaded. The rewind is not awaited and its failure is
   * just logged; on a released player `pause` throws before the rewind is reached.
   */
  stop(): void {
    this.pause();
    this.seek(0).catch((error) => log.warn('player rewind failed', { error: String(error) }));
  }

  /**
   * A negative position becomes 0. This is no async method, so on a released player it throws at
   * the call instead of returning a rejected promise.
   */
  seek(seconds: number): Promise<void> {
    return this.live().seekTo(Math.max(0, seconds));
  }

  setPlaybackRate(rate: number): void {
    // Fetched before the rate check, so a released player is reported as released whatever the
    // rate.
    const player = this.live();
    if (!LEARNING_RATES.includes(rate)) {
      throw new AudioFoundationError('Unsupported learning playback rate.');
    }
    player.setRate(rate);
  }

  /**
   * Null leaves the current source in place, but still throws after a release.
   */
  replace(source: AudioSource | null): void {
    const player = this.live();
    if (source !== null) player.replace(source);
  }

  release(): void {
    if (this.released) return;
    // Set before the platform calls, so a call that comes back in here returns at once. Pause and
    // release are caught separately, because a failed pause must not keep the player from being
    // released.
    this.released = true;
    try {
      this.player.pause();
    } catch (error) {
      log.warn('player pause before release failed', { error: String(error) });
    }
    try {
      this.player.release();
    } catch (error) {
      log.warn('player release failed', { error: String(error) });
    }
  }

  private live(): PlatformPlayer {
    if (this.released) {
      throw new AudioFoundationError('This audio player has already been released.');
    }
    return this.player;
  }
}
