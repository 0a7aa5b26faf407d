/*
 * Shows six ways of choosing, from radio rows to a segmented control, each in a section of its
 * own. Every group keeps its choice in local state, so the groups do not affect each other. The
 * single choices hold one key and compare each option with it, while the multiple choices hold an
 * array of keys that toggled adds to or takes from.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { hasLao } from '../../design/typography/scripts';
import {
  AppChoiceChip,
  AppLayoutSection,
  AppListItem,
  AppPressable,
  AppText,
  MaterialSymbol,
} from '../../ui';
import { Note } from '../common/Note';
import { FormList } from '../pickers/FormList';

const { spacing } = LAYOUT_TOKENS;

/**
 * Read-only on both levels. Each list names its own union of keys, so a misspelt key is a type
 * error, and the order of the array is the order on screen.
 */
type Options<Key extends string> = readonly (readonly [key: Key, label: TextPair])[];

const VISIBILITIES: Options<'public' | 'friends'> = [
  ['public', ['公开', 'ສາທາລະນະ']],
  ['friends', ['仅好友', 'ໝູ່ເທົ່ານັ້ນ']],
];

const CONTENT_TYPES: Options<'audio' | 'text'> = [
  ['audio', ['包含音频', 'ມີສຽງ']],
  ['text', ['包含文字', 'ມີຂໍ້ຄວາມ']],
];

/**
 * Plain strings in place of language pairs, because each language is named in its own script
 * whichever one the page uses. The const assertion keeps each entry a tuple of key and name.
 */
const LANGUAGES = [
  ['zh', '中文'],
  ['lo', 'ພາສາລາວ'],
] as const;

const SKILLS: Options<'reading' | 'listening' | 'speaking'> = [
  ['reading', ['阅读', 'ອ່ານ']],
  ['listening', ['听力', 'ຟັງ']],
  ['speaking', ['口语', 'ເວົ້າ']],
];

const FREQUENCIES: Options<'daily' | 'weekly'> = [
  ['daily', ['每天', 'ທຸກມື້']],
  ['weekly', ['每周', 'ທຸກອາທິດ']],
];

/**
 * Builds a new array either way, since an array held in state must not be changed in place. From
 * ['audio'], the key 'text' gives ['audio', 'text'] and the key 'audio' gives []. The order
 * follows the presses, so callers should rely only on membership and length.
 */
function toggled<Key>(keys: readonly Key[], key: Key): Key[] {
  return keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key];
}

/**
 * A fragment, so the sections sit directly in the parent's layout without a wrapper.
 */
export function ChoiceGroups() {
  return (
    <>
      <VisibilityGroup />
      <ContentTypeGroup />
      <SwitchGroup />
      <LanguageGroup />
      <ChipGroup />
      <FrequencyGroup />
    </>
  );
}

function VisibilityGroup() {
  const { text, pick } = useText();
  // Starts on a key from the list, so one row is selected from the first render. Pressing the
  // selected row sets the same key again, so the choice cannot become empty.
  const [visibility, setVisibility] = useState('public');
  return (
    <AppLayoutSection title={text('Radio · 互斥单选', 'Radio · ເລືອກໜຶ່ງ')}>
      <View role="radiogroup" aria-label={text('内容可见范围', 'ການເບິ່ງເນື້ອຫາ')}>
        <FormList>
          {VISIBILITIES.map(([key, label]) => (
            <AppListItem
              key={key}
              kind="radio"
              title={pick(label)}
              selected={key === visibility}
              onPress={() => setVisibility(key)}
              testID={`form-radio-${key}`}
            />
          ))}
        </FormList>
      </View>
    </AppLayoutSection>
  );
}

/**
 * The row for all content has no state of its own: its mark is worked out from the same array as
 * the single rows, so they cannot disagree.
 */
function ContentTypeGroup() {
  const { text, pick } = useText();
  const { onSurface } = useTheme().colors;
  const [types, setTypes] = useState<readonly string[]>(['audio']);
  // Comparing lengths is enough because the array holds only keys from CONTENT_TYPES, and toggled
  // adds none twice.
  const all = types.length === CONTENT_TYPES.length;
  // With the line above this gives three states: no keys is unchecked, one is 'mixed' with the
  // 'remove' icon, two is checked. Pressing the row for all selects both from the first two states
  // and clears them from the last.
  const some = types.length > 0;
  // Used for the visible text and the accessibility label, so the two stay the same.
  const allLabel = text('全部内容', 'ເນື້ອຫາທັງໝົດ');
  return (
    <AppLayoutSection title={text('Checkbox · 独立多选', 'Checkbox · ເລືອກຫຼາຍ')}>
      <FormList>
        {CONTENT_TYPES.map(([key, label]) => (
          <AppListItem
            key={key}
            kind="checkbox"
            title={pick(label)}
            selected={types.includes(key)}
            onPress={() => setTypes((before) => toggled(before, key))}
            testID={`form-checkbox-${key}`}
          />
        ))}
      </FormList>
      <AppPressable
        role="checkbox"
        aria-checked={all || (some && 'mixed')}
        accessibilityLabel={allLabel}
        onPress={() => setTypes(all ? [] : CONTENT_TYPES.map(([key]) => key))}
        testID="form-checkbox-all"
        style={styles.allRow}
      >
        <AppText style={styles.allLabel}>{allLabel}</AppText>
        <View style={[styles.box, { borderColor: onSurface }]}>
          {some && <MaterialSymbol name={all ? 'check' : 'remove'} size={16} color={onSurface} />}
        </View>
      </AppPressable>
    </AppLayoutSection>
  );
}

function SwitchGroup() {
  const { text } = useText();
  // The note under the switch reads this flag too, so both change in the same render.
  const [on, setOn] = useState(false);
  return (
    <AppLayoutSection title={text('Switch · 即时功能开关', 'Switch · ເປີດປິດທັນທີ')}>
      <FormList>
        <AppListItem
          kind="switch"
          title={text('接收示例通知', 'ຮັບການແຈ້ງເຕືອນຕົວຢ່າງ')}
          selected={on}
          onPress={() => setOn((before) => !before)}
          testID="form-switch"
        />
      </FormList>
      <Note m3Role="bodySmall">{on ? text('已开启', 'ເປີດແລ້ວ') : text('已关闭', 'ປິດແລ້ວ')}</Note>
    </AppLayoutSection>
  );
}

function LanguageGroup() {
  const { text } = useText();
  // Local to this sample: a press moves the mark and leaves the language of the page alone.
  const [language, setLanguage] = useState('zh');
  return (
    <AppLayoutSection title={text('Checkmark List · 选择即生效', 'ລາຍການ · ເລືອກທັນທີ')}>
      <FormList>
        {LANGUAGES.map(([key, name]) => (
          <AppListItem
            key={key}
            kind="check"
            title={name}
            selected={key === language}
            onPress={() => setLanguage(key)}
            testID={`form-check-${key}`}
          />
        ))}
      </FormList>
    </AppLayoutSection>
  );
}

function ChipGroup() {
  const { text, pick } = useText();
  // Starts empty and may become so again, unlike the single choices.
  const [skills, setSkills] = useState<readonly string[]>([]);
  // Each tag's text is also its React key and the value it is removed by, so the tags must be
  // distinct. Nothing here adds one back; after the last is removed, the note takes their place.
  const [tags, setTags] = useState<readonly string[]>(['中文', 'ພາສາລາວ']);
  return (
    <AppLayoutSection title={text('Chip · 快捷选择与可移除项目', 'Chip · ເລືອກ ແລະ ລຶບ')}>
      <View style={styles.chips}>
        {SKILLS.map(([key, label]) => (
          <AppChoiceChip
            key={key}
            label={pick(label)}
            selected={skills.includes(key)}
            onPress={() => setSkills((before) => toggled(before, key))}
            testID={`form-chip-${key}`}
          />
        ))}
      </View>
      <View style={styles.chips}>
        {tags.map((tag) => (
          <AppChoiceChip
            key={tag}
            label={tag}
            isLao={hasLao(tag)}
            removeLabel={text(`移除${tag}`, `ລຶບ ${tag}`)}
            onRemove={() => setTags((before) => before.filter((other) => other !== tag))}
            testID={`form-tag-${tag}`}
          />
        ))}
      </View>
      {tags.length === 0 && (
        <Note m3Role="bodySmall">{text('已移除全部项目', 'ລຶບລາຍການທັງໝົດແລ້ວ')}</Note>
      )}
    </AppLayoutSection>
  );
}

/**
 * Follows the same one-choice rule as VisibilityGroup, but builds the options from AppPressable.
 * Each segment therefore sets its own role, checked state and accessibility label, which must be
 * kept when the markup changes.
 */
function FrequencyGroup() {
  const { text, pick } = useText();
  const { colors } = useTheme();
  const [frequency, setFrequency] = useState('daily');
  return (
    <AppLayoutSection title={text('Segmented Control · 并列单选', 'ຕົວເລືອກແບ່ງສ່ວນ')}>
      <View
        role="radiogroup"
        aria-label={text('学习频率', 'ຄວາມຖີ່ການຮຽນ')}
        style={[styles.segments, { borderColor: colors.semantic.controlOutline }]}
      >
        {FREQUENCIES.map(([key, label]) => {
          // Drives both the accessibility state and the fill, so what is announced matches what is
          // seen.
          const checked = key === frequency;
          return (
            <AppPressable
              key={key}
              role="radio"
              aria-checked={checked}
              accessibilityLabel={pick(label)}
              onPress={() => setFrequency(key)}
              testID={`form-segment-${key}`}
              style={[
                styles.segment,
                { backgroundColor: checked ? colors.primaryContainer : colors.surface },
              ]}
            >
              <AppText m3Role="labelLarge" center>
                {pick(label)}
              </AppText>
            </AppPressable>
          );
        })}
      </View>
    </AppLayoutSection>
  );
}

/**
 * The box is 24 wide with a border of 2 on each side, which leaves 20 for the icon of 16. The
 * segments have square fills, so their container hides the overflow to keep its rounded corners,
 * and flex 1 gives them equal widths. The minimum sizes stop a short label from shrinking its
 * target.
 */
const styles = StyleSheet.create({
  allRow: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    gap: spacing.content,
    paddingVertical: spacing.group,
  },
  allLabel: { flex: 1 },
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 4,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.tight },
  segments: { flexDirection: 'row', borderWidth: 1, borderRadius: 24, overflow: 'hidden' },
  segment: {
    flex: 1,
    minWidth: 48,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    padding: spacing.group,
  },
});
