/*
 * Lets a person narrow a region from country to province to city and stop at any level. The caller
 * holds the chosen region; the picker itself keeps only which level is open. Queries below the
 * chosen region decide which level buttons appear, and the open level lists its entries. A choice
 * goes through `chooseRegion`, which gives both the new value and the level to open next. The
 * value holds ids, so the names of the chosen levels are fetched separately.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { standardLao } from '../../core/i18n/laoSpelling';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { PartnerRegion, PartnerRegionItem } from '../../social/api/discoveryRecords';
import { socialApi } from '../../social/api/socialApi';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Field } from '../../social/kit/Field';
import { Row } from '../../social/kit/layout';
import { Busy } from '../../social/kit/listStates';
import { Text } from '../../social/kit/Text';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import {
  chooseRegion,
  parentOf,
  REGION_KINDS,
  type RegionKind,
  usePlaceName,
} from './regionLevels';

/**
 * The step between pages. Going back subtracts it from the offset; going on uses it only when the
 * answer names no `next_offset`.
 */
const PAGE = 100;

const LEVELS: Readonly<Record<RegionKind, TextPair>> = {
  country: ['国家', 'ປະເທດ'],
  admin1: ['省／州', 'ແຂວງ'],
  city: ['城市', 'ເມືອງ'],
};

interface PartnerRegionPickerProps {
  /**
   * Undefined means no limit by region.
   */
  readonly value: PartnerRegion | undefined;
  readonly onChange: (value: PartnerRegion | undefined) => void;
  readonly label: string;
  /** The colours of the date filter, which are the only ones it has. */
  readonly tone: 'dates';
}

/** What lies in the chosen region above a level. */
function useLevelBelow(level: RegionKind, value: PartnerRegion | undefined) {
  // Undefined when the chosen region gives this level nothing to lie in. The query is then not
  // wanted, which its last argument says, and the level counts as absent.
  const parent = parentOf(level, value);
  const { data, error, refetch } = useSocialQuery(
    ['partner-region-children', parent],
    (signal) => socialApi.partnerRegions(parent, '', 0, signal),
    parent !== undefined,
  );
  const offered = data?.items.some(({ kind }) => kind === level) ?? false;
  // While an answer is awaited, `offered` and `absent` are both false: the level has no button
  // yet, but a level that is already open is not closed. Only an answer without entries of this
  // kind makes it absent.
  return { offered, absent: !parent || (data !== undefined && !offered), error, refetch };
}

/** Country, province, city; a person may stop at any of them. */
export function PartnerRegionPicker({ value, onChange, label }: PartnerRegionPickerProps) {
  const { text, pick } = useText();
  // Both levels are asked about on every render, as hooks need a fixed order; a level without a
  // parent is settled inside the hook.
  const below = { admin1: useLevelBelow('admin1', value), city: useLevelBelow('city', value) };
  const [opened, open] = useState<RegionKind | null>(null);
  // `opened` is the level asked for and `level` the one shown. If a choice opens the next level
  // and the answer then has no entries of that kind, the list closes by itself without a change of
  // state.
  const level = opened && opened !== 'country' && below[opened].absent ? null : opened;

  function choose(entry: PartnerRegionItem): void {
    // Without a choice neither the value nor the open level changes. Otherwise the new value goes
    // to the caller and the next level opens in the same step.
    const choice = chooseRegion(value, entry);
    if (!choice) return;
    onChange(choice.value);
    open(choice.next);
  }

  return (
    <View style={styles.picker}>
      <Text bold>{label}</Text>
      <RegionButton
        title={text('不限地区', 'ບໍ່ຈຳກັດເຂດ')}
        chosen={!value}
        onPress={() => {
          onChange(undefined);
          // An open country list needs no chosen region, so it would stay open if only the value
          // were cleared.
          open(null);
        }}
      />
      {REGION_KINDS.map((kind) => {
        const id = value?.[kind];
        // One line for each level chosen so far: a region with a country and a province but no
        // city shows two names.
        return id ? <RegionName key={kind} id={id} parent={parentOf(kind, value)} /> : null;
      })}
      <Row>
        {REGION_KINDS.filter((kind) => kind === 'country' || below[kind].offered).map((kind) => (
          <RegionButton
            key={kind}
            title={pick(LEVELS[kind])}
            open={kind === level}
            onPress={() => open(kind)}
          />
        ))}
      </Row>
      <ErrorNotice error={below.admin1.error} retry={below.admin1.refetch} />
      <ErrorNotice error={below.city.error} retry={below.city.refetch} />
      {level && (
        <RegionLevel
          key={`${level}:${parentOf(level, value)}`}
          level={level}
          parent={parentOf(level, value)}
          chosenId={value?.[level]}
          onChoose={choose}
        />
      )}
      {level && value && (
        <RegionButton title={text('使用已选地区', 'ໃຊ້ເຂດທີ່ເລືອກ')} onPress={() => open(null)} />
      )}
      <Text variant="caption" colorVariant="secondary">
        GeoNames · CC BY 4.0
      </Text>
    </View>
  );
}

/**
 * Shows the name behind a chosen id. The id is passed where `RegionLevel` passes its search text,
 * and the entry is then picked by exact id, since an answer can hold others.
 */
function RegionName({ id, parent }: { readonly id: string; readonly parent: string | undefined }) {
  const placeName = usePlaceName();
  const { selectedInk } = useTheme().colors.semantic.dateFilter;
  const { data, error, refetch } = useSocialQuery(['partner-region-name', parent, id], (signal) =>
    socialApi.partnerRegions(parent, id, 0, signal),
  );
  // Data comes before the error, so a name that is already known stays on screen if a later
  // request fails.
  if (!data) return error ? <ErrorNotice error={error} retry={refetch} /> : <Busy />;
  const entry = data.items.find((item) => item.id === id);
  // An id that the answer does not contain is shown as it is, so the chosen level does not vanish
  // from the picker.
  return (
    <Text medium style={{ color: selectedInk }}>
      {entry ? placeName(entry) : id}
    </Text>
  );
}

interface RegionLevelProps {
  readonly level: RegionKind;
  readonly parent: string | undefined;
  readonly chosenId: string | undefined;
  readonly onChoose: (entry: PartnerRegionItem) => void;
}

/**
 * Searches and pages through the entries of one level. The picker gives it a key made of level and
 * parent, so a change of either mounts it anew and the old search text and page are not carried
 * over.
 */
function RegionLevel({ level, parent, chosenId, onChoose }: RegionLevelProps) {
  const { text } = useText();
  const placeName = usePlaceName();
  // Text and offset are one state, so that typing returns to the first page in the same render.
  // Held apart, new text could be asked for at the offset of the old.
  const [{ query, offset }, setAsked] = useState({ query: '', offset: 0 });
  // The key has the text as typed, while the request gets it in standard Lao spelling.
  const { data, error, refetch } = useSocialQuery(
    ['partner-region', parent, query, offset],
    (signal) => socialApi.partnerRegions(parent, standardLao(query), offset, signal),
  );
  // An answer can hold other kinds, so a page may have nothing for this level and still have a
  // next one. The paging buttons therefore go by `has_more` and not by the entries.
  const entries = data?.items.filter(({ kind }) => kind === level) ?? [];
  // Keeps the text and stops at the start: going back from offset 60 gives -40, which becomes 0.
  const turnTo = (start: number) => setAsked({ query, offset: Math.max(0, start) });

  function list() {
    if (error) return <ErrorNotice error={error} retry={refetch} />;
    // Comes before the check for no entries, since `entries` is also empty while the answer is
    // awaited and would read as no match.
    if (!data) return <Busy />;
    if (entries.length === 0) {
      return <Text colorVariant="secondary">{text('没有匹配地区', 'ບໍ່ພົບເຂດ')}</Text>;
    }
    return (
      <AppScrollView nestedScrollEnabled style={styles.list} contentContainerStyle={styles.entries}>
        {entries.map((entry) => (
          <RegionButton
            key={entry.id}
            title={placeName(entry)}
            chosen={entry.id === chosenId}
            onPress={() => onChoose(entry)}
          />
        ))}
      </AppScrollView>
    );
  }

  // The search field stands outside `list()`, so it stays mounted and keeps its focus while the
  // list switches between busy, error and entries.
  return (
    <>
      <Field
        label={text('搜索地区', 'ຄົ້ນຫາເຂດ')}
        value={query}
        onChangeText={(typed) => setAsked({ query: typed, offset: 0 })}
      />
      {list()}
      {(offset > 0 || data?.has_more) && (
        <Row>
          {offset > 0 && (
            <RegionButton title={text('上一页', 'ໜ້າກ່ອນ')} onPress={() => turnTo(offset - PAGE)} />
          )}
          {data?.has_more && (
            <RegionButton
              title={text('下一页', 'ໜ້າຕໍ່ໄປ')}
              onPress={() => turnTo(data.next_offset ?? offset + PAGE)}
            />
          )}
        </Row>
      )}
    </>
  );
}

interface RegionButtonProps {
  readonly title: string;
  /**
   * Marks the value in force, where `open` marks the level whose list is showing. Either gives the
   * accent border and ink, but only a chosen button is filled.
   */
  readonly chosen?: boolean;
  /** Its level is the open one. */
  readonly open?: boolean;
  readonly onPress: () => void;
}

function RegionButton({ title, chosen, open, onPress }: RegionButtonProps) {
  const colors = useTheme().colors.semantic.dateFilter;
  return (
    <AppPressable
      role="button"
      aria-selected={chosen}
      aria-expanded={open}
      onPress={() => onPress()}
      style={[
        styles.button,
        { borderColor: chosen || open ? colors.accent : colors.line },
        chosen && { backgroundColor: colors.selected },
      ]}
    >
      <Text medium={chosen} style={{ color: chosen || open ? colors.selectedInk : colors.ink }}>
        {title}
      </Text>
    </AppPressable>
  );
}

/**
 * The list scrolls within 280 points inside a page that scrolls too, so the buttons below it stay
 * in reach. Without growth a short list takes only the height it needs.
 */
const styles = StyleSheet.create({
  picker: { gap: 10 },
  list: { maxHeight: 280, flexGrow: 0 },
  entries: { gap: 6 },
  button: {
    maxWidth: '100%',
    minHeight: 44,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    paddingHorizontal: 14,
    paddingVertical: 6,
  },
});
