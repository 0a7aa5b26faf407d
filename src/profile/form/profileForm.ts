// The edited profile and its save. The form remembers the profile that it was filled from (its
// baseline) and never writes over one that differs from it: photos and the like only move the version.
// A save whose answer is lost is found again in the profile that is read next.
import { isAppError } from '../../core/errors/appError';
import { isOutcomeUnknown } from '../../core/errors/outcome';
import { createStore } from '../../core/state/store';
import {
  profileInput,
  type SocialProfileInput,
  validateProfile,
} from '../../social/api/profileInput';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import type { ProfileField } from '../fields/profileFields';

export type ProfileInput = SocialProfileInput;
export type Selection = 'gender' | 'country' | 'birthday' | 'goals' | 'interests' | 'photos';
type InputField = Extract<ProfileField, keyof ProfileInput>;

const SELECTION_OF: Partial<Record<ProfileField, Selection>> = {
  gender: 'gender',
  country_code: 'country',
  birth_date: 'birthday',
  relationship_goals: 'goals',
  interest_codes: 'interests',
};

/** A save that may have been applied, and the baseline that it then has left. */
interface UnansweredSave {
  readonly input: ProfileInput;
  readonly baseline: string;
}

interface ProfileFormState {
  readonly input: ProfileInput;
  /** What counts as unchanged. */
  readonly clean: ProfileInput;
  readonly baseline: string;
  readonly unanswered: readonly UnansweredSave[];
  readonly selection: Selection | null;
  readonly saving: boolean;
  readonly error: unknown;
  readonly attempted: boolean;
  readonly savedNotice: boolean;
  /** Counts the saves that left nothing unsaved. */
  readonly saves: number;
}

interface ProfileFormPorts {
  readonly field: ProfileField | undefined;
  /** The profile that the screen shows. */
  readonly profile: () => SocialProfileRecord;
  /** The one last read, which may be ahead of the screen. */
  readonly cachedProfile: () => SocialProfileRecord | null | undefined;
  readonly nativeLanguage: () => string | undefined;
  /** Settles once the profile has been read again. */
  readonly write: (input: ProfileInput, version: number | undefined) => Promise<unknown>;
  readonly onChanged: () => void;
}

const same = (a: ProfileInput, b: ProfileInput) => JSON.stringify(a) === JSON.stringify(b);
const baselineOf = (profile: SocialProfileRecord) => JSON.stringify(profileInput(profile));

export const isInputField = (field: ProfileField | undefined): field is InputField =>
  field !== undefined && field !== 'photos' && field !== 'prompts';

export const isChanged = ({ input, clean }: ProfileFormState) => !same(input, clean);

/** The form's own saves are no news from elsewhere, whether they were answered or not. */
const isNews = ({ baseline, unanswered }: ProfileFormState, profile: SocialProfileRecord) =>
  ![{ baseline }, ...unanswered].some((own) => own.baseline === baselineOf(profile));

export const isStale = (state: ProfileFormState, profile: SocialProfileRecord) =>
  !state.saving && isNews(state, profile);

/** A single field is never blocked by the others. */
export const passesCheck = (input: ProfileInput, field: ProfileField | undefined) =>
  validateProfile(isInputField(field) ? { ...profileInput(), [field]: input[field] } : input);

function initialInput(profile: SocialProfileRecord, native: string | undefined): ProfileInput {
  const input = profileInput(profile);
  if (input.languages.length > 0 || !native) return input;
  const entry = {
    language_code: native,
    is_native: true,
    is_learning: false,
    proficiency_level: null,
  };
  return { ...input, languages: [entry] };
}

export function createProfileForm(ports: ProfileFormPorts) {
  const { field } = ports;
  function filled() {
    const input = initialInput(ports.profile(), ports.nativeLanguage());
    const baseline = baselineOf(ports.profile());
    return { input, clean: input, baseline, unanswered: [], error: null };
  }
  const { getSnapshot, subscribe, update } = createStore<ProfileFormState>({
    ...filled(),
    selection: (field && SELECTION_OF[field]) ?? null,
    saving: false,
    attempted: false,
    savedNotice: false,
    saves: 0,
  });
  let beforeSelection = getSnapshot().input;

  function change<Key extends InputField>(key: Key, value: ProfileInput[Key]): void {
    ports.onChanged();
    update({ savedNotice: false, input: { ...getSnapshot().input, [key]: value } });
  }

  const newest = () => ports.cachedProfile() ?? ports.profile();

  function finish(saved: ProfileInput): void {
    const { input, saves } = getSnapshot();
    const isAllSaved = same(input, saved);
    update({
      saving: false,
      error: null,
      baseline: baselineOf(newest()),
      unanswered: [],
      clean: saved,
      savedNotice: isAllSaved,
      ...(isAllSaved && { selection: null, saves: saves + 1 }),
    });
  }

  /** What the profile reads once `input` is saved over `before`. The server trims the name. */
  function baselineAfter(input: ProfileInput, before: SocialProfileRecord): string {
    const patched =
      isInputField(field) && before.version !== undefined
        ? { ...profileInput(before), [field]: input[field] }
        : input;
    return JSON.stringify({ ...patched, display_name: patched.display_name.trim() });
  }

  /** To be called whenever the profile has been read again: it may hold a save whose answer was lost. */
  function settle(): void {
    const { saving, unanswered } = getSnapshot();
    const own = unanswered.find(({ baseline }) => baseline === baselineOf(newest()));
    if (!saving && own) finish(own.input);
  }

  async function write(input: ProfileInput): Promise<void> {
    const before = newest();
    try {
      await ports.write(input, before.version);
    } catch (failure) {
      const { unanswered } = getSnapshot();
      if (isOutcomeUnknown(failure)) {
        update({ unanswered: [...unanswered, { input, baseline: baselineAfter(input, before) }] });
      }
      const isConflict = isAppError(failure) && failure.kind === 'conflict';
      const isOvertaken = isConflict && newest().version !== before.version;
      if (!isOvertaken || isNews(getSnapshot(), newest())) throw failure;
      // Only the version has moved on, or an own save stood in the way.
      await write(input);
    }
  }

  async function save(): Promise<void> {
    update({ attempted: true });
    const state = getSnapshot();
    const { input } = state;
    if (state.saving || isStale(state, ports.profile()) || !passesCheck(input, field)) return;
    if (isStale(state, newest())) return;

    update({ saving: true, error: null });
    try {
      await write(input);
    } catch (error) {
      update({ saving: false, error });
      return settle();
    }
    finish(input);
  }

  /** A single field is saved at once; on the whole form its sheet just closes. */
  function confirm(): void {
    if (field) void save();
    else update({ selection: null });
  }

  return {
    getSnapshot,
    subscribe,
    change,
    save,
    settle,
    confirm,
    choose<Key extends InputField>(key: Key, value: ProfileInput[Key]): void {
      change(key, value);
      confirm();
    },
    open(selection: Selection): void {
      beforeSelection = getSnapshot().input;
      update({ selection });
    },
    /** Takes back what was ticked in the open sheet. */
    cancel(): void {
      const { selection, input } = getSnapshot();
      const { relationship_goals, interest_codes } = beforeSelection;
      const restored =
        selection === 'goals'
          ? { relationship_goals }
          : selection === 'interests' && { interest_codes };
      update({ selection: null, input: { ...input, ...restored } });
    },
    reload(): void {
      update(filled());
      beforeSelection = getSnapshot().input;
    },
  };
}
