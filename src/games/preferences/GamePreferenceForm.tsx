import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppButton } from '../../ui/button/AppButton';
import { RowSwitch } from '../../ui/lists/RowSwitch';
import type { GameStudyPreferences } from '../api/courseRecords';
import type { GameLanguage } from '../api/questionRecords';
import { AText } from '../kit/AText';
import { Tile } from '../kit/buttons';
import { layout, toneStyle, useCoursePalette } from '../kit/look';
import { useGameText } from '../kit/useGameText';
import { defaultGamePreferences, toSave } from './gamePreferences';

interface Props {
  readonly initial?: GameStudyPreferences;
  readonly language: GameLanguage;
  readonly busy: boolean;
  readonly saving?: boolean;
  readonly onSave: (
    preferences: GameStudyPreferences,
    change?: Partial<GameStudyPreferences>,
  ) => unknown;
  readonly firstUse?: boolean;
}

type Option = 'spelling' | 'handwriting' | 'listeningMix';

/** At first use it gathers choices for its button; in the settings each change is saved at once. */
export function GamePreferenceForm({
  initial = defaultGamePreferences,
  language,
  busy,
  saving = false,
  onSave,
  firstUse = false,
}: Props) {
  const palette = useCoursePalette();
  const { text } = useGameText();
  const [changed, setChanged] = useState<GameStudyPreferences | null>(null);
  const choices = (firstUse && changed) || initial;
  const hintLook = { size: 13, weight: '500', color: palette.pathLabel } as const;

  function change(option: Option) {
    const choice = { [option]: !choices[option] };
    const next = toSave({ ...choices, ...choice }, language);
    if (firstUse) setChanged(next);
    else onSave(next, choice);
  }

  const words = (label: string, hint: string) => (
    <View style={layout.fill}>
      <AText size={15} weight="700">
        {label}
      </AText>
      <AText {...hintLook}>{hint}</AText>
    </View>
  );

  function row(option: Option, label: string, hint: string) {
    const on = choices[option];
    return (
      <Tile
        tone={firstUse && on ? 'selected' : 'plain'}
        accessibilityRole={firstUse ? 'checkbox' : 'switch'}
        accessibilityLabel={label}
        accessibilityHint={hint}
        aria-checked={on}
        disabled={busy}
        style={styles.row}
        onPress={() => change(option)}
      >
        {firstUse && (
          <View
            style={[
              layout.centred,
              styles.box,
              on ? toneStyle(palette, 'filled') : { borderColor: palette.strongOutline },
            ]}
          >
            {on && <Check size={16} strokeWidth={3} color={palette.onPrimary} />}
          </View>
        )}
        {words(label, hint)}
        {!firstUse && (
          <View aria-hidden style={styles.shownOnly}>
            <RowSwitch value={on} disabled={busy} />
          </View>
        )}
      </Tile>
    );
  }

  function status() {
    if (saving) return text('正在保存学习方式…', 'ກຳລັງບັນທຶກວິທີຮຽນ…');
    return busy
      ? text(
          '这次更改尚未确认，请在下方重试本次操作。',
          'ການປ່ຽນຄັ້ງນີ້ຍັງບໍ່ຢືນຢັນ ກະລຸນາລອງການດຳເນີນການດ້ານລຸ່ມອີກ',
        )
      : text('更改会立即保存，从下一道尚未开始的题目生效。', 'ການປ່ຽນຈະບັນທຶກທັນທີ ແລະ ໃຊ້ກັບຂໍ້ຕໍ່ໄປທີ່ຍັງບໍ່ເລີ່ມ');
  }

  return (
    <View style={styles.form}>
      <AText size={20} accessibilityRole="header">
        {text('按你的方式学习', 'ຮຽນຕາມວິທີຂອງເຈົ້າ')}
      </AText>
      <AText {...hintLook}>
        {text(
          '默认只学认读。你可以随时在学习设置中调整，已有学习成果会保留。',
          'ເລີ່ມດ້ວຍການຈື່ແລະອ່ານ ປ່ຽນໄດ້ໃນການຕັ້ງຄ່າ ໂດຍບໍ່ລຶບຜົນການຮຽນ',
        )}
      </AText>
      <View style={[styles.row, { backgroundColor: palette.selected }]}>
        {words(
          text('认读 · 已包含', 'ຈື່ແລະອ່ານ · ຮວມແລ້ວ'),
          text('认识文字、理解词义、选词组句。', 'ຮູ້ຈັກຕົວໜັງສື ເຂົ້າໃຈຄວາມໝາຍ ແລະ ຮຽງຄຳ'),
        )}
      </View>
      {row(
        'spelling',
        text('键盘拼写', 'ພິມຄຳຕອບ'),
        text('使用目标语言键盘输入答案。', 'ໃຊ້ແປ້ນພິມພາສາທີ່ຮຽນເພື່ອຕອບ'),
      )}
      {language === 'zh' &&
        row(
          'handwriting',
          text('汉字手写', 'ຂຽນຕົວຈີນດ້ວຍມື'),
          text('独立选择，记录练习，不对字形评分。', 'ເລືອກແຍກໄດ້ ບັນທຶກການຝຶກ ບໍ່ໃຫ້ຄະແນນຮູບຕົວອັກສອນ'),
        )}
      {row(
        'listeningMix',
        text('混合听力训练', 'ປະສົມການຝຶກຟັງ'),
        text('默认关闭；也可以单独选择听力练习。', 'ປິດໄວ້ໃນຕອນເລີ່ມ ຫຼື ເລືອກຝຶກຟັງແຍກຕ່າງຫາກໄດ້'),
      )}
      {firstUse ? (
        <AppButton
          title={text('保存并开始学习', 'ບັນທຶກແລະເລີ່ມຮຽນ')}
          disabled={busy}
          loading={saving}
          onPress={() => void onSave(toSave(choices, language))}
        />
      ) : (
        <AText {...hintLook} aria-live="polite">
          {status()}
        </AText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    paddingHorizontal: 14,
    paddingVertical: 12,
  },
  box: { width: 24, height: 24, borderRadius: 6, borderWidth: 2 },
  shownOnly: { pointerEvents: 'none' },
});
