/*
 * Shows the kinds of list side by side: standard, segmented, grouped under headings, and content
 * cards. The data sits in module constants holding Chinese and Lao pairs, which pick or text turns
 * into one string at render time. Opening an entry passes that resolved title to openDetail. Only
 * the cards keep state here, a set of saved positions; the standard sample's settings come from
 * the caller.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { CARD_TOKENS, LIST_TOKENS } from '../../design/tokens';
import {
  AppButton,
  AppCard,
  AppList,
  AppListItem,
  AppListSection,
  AppText,
  AvatarCircle,
} from '../../ui';
import { ChoiceButton } from '../common/ChoiceButton';
import { Note } from '../common/Note';
import { SettingsSection, type SettingsSectionProps } from './SettingsSection';

interface SampleProps {
  openDetail: (title: string) => void;
}

/**
 * The resolved title doubles as the React key, so the entries have to differ from one another in
 * both languages.
 */
const DIRECTORY: readonly TextPair[] = [
  ['学习记录', 'ປະຫວັດການຮຽນ'],
  ['我的收藏', 'ລາຍການທີ່ບັນທຶກ'],
  ['最近浏览', 'ເບິ່ງຫຼ້າສຸດ'],
];

/**
 * Places the list with dividers from SettingsSection above a plain one built from DIRECTORY. The
 * titles are resolved before the rows are mapped, so key, title and openDetail argument are the
 * same string.
 */
export function StandardSample({ settings, openDetail }: SettingsSectionProps) {
  const { text, pick } = useText();
  return (
    <>
      <SettingsSection settings={settings} openDetail={openDetail} />
      <AppListSection title={text('无分隔线 · 简单目录', 'ບໍ່ມີເສັ້ນແບ່ງ')}>
        <AppList testID="list-standard-plain">
          {DIRECTORY.map(pick).map((title) => (
            <AppListItem
              key={title}
              kind="navigation"
              title={title}
              onPress={() => openDetail(title)}
            />
          ))}
        </AppList>
      </AppListSection>
    </>
  );
}

/**
 * The initial is stored rather than cut from the name, because the names start with Lao or Chinese
 * characters: "小梅 · Mei" has to give "M", not "小". The name is the row key and must stay unique.
 */
const CONTACTS = [
  { name: 'ດາວ · Dao', initial: 'D' },
  { name: '小梅 · Mei', initial: 'M' },
  { name: 'ບຸນມີ · Bounmy', initial: 'B' },
];

export function SegmentedSample({ openDetail }: SampleProps) {
  const { text } = useText();
  return (
    <AppListSection title={text('分段列表 · 独立点击区域', 'ລາຍການແບ່ງສ່ວນ')}>
      <AppList variant="segmented" testID="list-segmented">
        {CONTACTS.map(({ name, initial }) => (
          <AppListItem
            key={name}
            kind="navigation"
            title={name}
            description={text('联系人', 'ຜູ້ຕິດຕໍ່')}
            leading={<AvatarCircle size={LIST_TOKENS.avatar} fallbackGlyph={initial} />}
            onPress={() => openDetail(name)}
          />
        ))}
      </AppList>
    </AppListSection>
  );
}

/**
 * The const assertion keeps each variant as a literal that AppList accepts and each title as a
 * fixed pair that pick accepts; without it both would widen to string and string[].
 */
const BLOCKS = [
  { variant: 'standard', title: ['标准样式分组', 'ກຸ່ມແບບມາດຕະຖານ'] },
  { variant: 'segmented', title: ['分段样式分组', 'ກຸ່ມແບບແບ່ງສ່ວນ'] },
] as const;

/**
 * Repeats the same two groups once per entry in BLOCKS, nesting AppListSection inside
 * AppListSection. It returns the mapped array directly, without a fragment, so the key on the
 * outer section is needed. The variant also goes into the testID, giving list-grouped-standard and
 * list-grouped-segmented.
 */
export function SectionedSample({ openDetail }: SampleProps) {
  const { text, pick } = useText();
  const profile = text('个人资料', 'ໂປຣໄຟລ໌');
  const aboutPrivacy = text('隐私说明', 'ກ່ຽວກັບຄວາມເປັນສ່ວນຕົວ');
  return BLOCKS.map(({ variant, title }) => (
    <AppListSection key={variant} title={pick(title)} testID={`list-grouped-${variant}`}>
      <AppListSection first title={text('账号', 'ບັນຊີ')}>
        <AppList variant={variant}>
          <AppListItem kind="navigation" title={profile} onPress={() => openDetail(profile)} />
          <AppListItem title={text('界面语言', 'ພາສາ')} value="中文" />
        </AppList>
      </AppListSection>
      <AppListSection title={text('隐私', 'ຄວາມເປັນສ່ວນຕົວ')}>
        <AppList variant={variant}>
          <AppListItem
            title={text('资料可见范围', 'ການເບິ່ງໂປຣໄຟລ໌')}
            value={text('仅好友', 'ໝູ່ເທົ່ານັ້ນ')}
          />
          <AppListItem
            kind="navigation"
            title={aboutPrivacy}
            onPress={() => openDetail(aboutPrivacy)}
          />
        </AppList>
      </AppListSection>
    </AppListSection>
  ));
}

/**
 * Order matters: a card's position is its number in the saved set and in its testIDs. The Chinese
 * title is the React key whatever language is shown, so it must be unique, and a language change
 * keeps the cards mounted.
 */
const EVENTS: readonly { title: TextPair; meta: TextPair; body: TextPair }[] = [
  {
    title: ['周末语言交流', 'ແລກປ່ຽນພາສາທ້າຍອາທິດ'],
    meta: ['周六 15:00 · 万象', 'ວັນເສົາ 15:00 · ວຽງຈັນ'],
    body: ['通过日常话题练习中文与老挝文。', 'ຝຶກພາສາຈີນ ແລະ ລາວຜ່ານຫົວຂໍ້ປະຈຳວັນ.'],
  },
  {
    title: ['城市漫步', 'ຍ່າງຊົມເມືອງ'],
    meta: ['周日 09:00 · 琅勃拉邦', 'ວັນອາທິດ 09:00 · ຫຼວງພະບາງ'],
    body: ['边走边聊，分享当地生活与文化。', 'ຍ່າງ ແລະ ແລກປ່ຽນເລື່ອງຊີວິດທ້ອງຖິ່ນ.'],
  },
  {
    title: ['中文阅读小组', 'ກຸ່ມອ່ານພາສາຈີນ'],
    meta: ['周日 16:00 · 在线', 'ວັນອາທິດ 16:00 · ອອນລາຍ'],
    body: ['一起读短文，交流词汇与阅读感受。', 'ອ່ານບົດສັ້ນ ແລະ ແລກປ່ຽນຄຳສັບ.'],
  },
];

export function CardsSample({ openDetail }: SampleProps) {
  const { text, pick } = useText();
  // Holds positions in EVENTS, not titles, so a saved mark survives a change of language.
  // ReadonlySet keeps callers from altering the state in place.
  const [saved, setSaved] = useState<ReadonlySet<number>>(new Set());
  const toggle = (index: number) =>
    setSaved((before) => {
      // Copied because React compares state by reference; changing the old set and returning it
      // would skip the render.
      const after = new Set(before);
      // Set.delete reports whether the entry was there, so one call both tests and removes. From
      // {0, 2}, toggling 2 deletes it and leaves {0}; toggling 1 finds nothing to delete and adds
      // it, giving {0, 1, 2}.
      if (!after.delete(index)) after.add(index);
      return after;
    });
  return (
    <View style={styles.cards}>
      {EVENTS.map((event, index) => (
        <AppCard
          key={event.title[0]}
          density="standard"
          testID={`list-card-${index}`}
          style={styles.card}
        >
          <AppText m3Role="titleMedium">{pick(event.title)}</AppText>
          <Note m3Role="bodyLarge">{pick(event.meta)}</Note>
          <AppText>{pick(event.body)}</AppText>
          <View style={styles.actions}>
            <AppButton
              fullWidth={false}
              title={text('查看详情', 'ເບິ່ງລາຍລະອຽດ')}
              testID={`list-card-detail-${index}`}
              onPress={() => openDetail(pick(event.title))}
            />
            <ChoiceButton
              variant="text"
              title={saved.has(index) ? text('已收藏', 'ບັນທຶກແລ້ວ') : text('收藏', 'ບັນທຶກ')}
              selected={saved.has(index)}
              testID={`list-card-save-${index}`}
              onPress={() => toggle(index)}
            />
          </View>
        </AppCard>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  cards: {
    gap: CARD_TOKENS.gap.lg,
    marginTop: LIST_TOKENS.sectionGap,
    marginHorizontal: LIST_TOKENS.horizontal,
  },
  card: { gap: CARD_TOKENS.gap.sm },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: CARD_TOKENS.gap.sm },
});
