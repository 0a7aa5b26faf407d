/*
 * Draws one date offer as a card: the host, title, time and bill above, the venue with its map
 * button in the middle, and the conditions with the apply button below. Almost every press leads
 * to `onOpen` with the date; only the map button calls `onMap`. Label helpers turn the record into
 * text for the current language, and an empty string from them means that the line or chip is left
 * out. The card keeps no state of its own.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { dateBillLabel, dateConditionLabel, dateTitleLabel } from '../../social/dates/dateLabels';
import type { DateListing } from '../../social/dates/dateRecords';
import { dateDisplayTime } from '../../social/dates/dateTimes';
import { mainTabShadow, mainTabSurface } from '../../ui/cards/mainTabSurface';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { ageRange } from '../page/pageRules';
import { CardText, HostAvatar, RoseGradient, useCardTones } from './cardPieces';
import {
  companionLine,
  datePublishedLabel,
  hasLiveApplication,
  hostBadge,
  recordLine,
} from './cardTexts';
import { CARD_ACTIVITIES, CARD_COPY as COPY } from './meetingsCopy';

interface MeetingCardProps {
  readonly item: DateListing;
  /**
   * Passed in so that the published label is worked out from the list's clock. A new value renders
   * every card again, so it should change no more often than the label needs.
   */
  readonly now: number;
  /** Both are given the date, so that one function serves all cards of a list. */
  readonly onOpen: (item: DateListing) => void;
  readonly onMap: (item: DateListing) => void;
}

/**
 * `memo` compares props by identity. It saves work only while the list passes the same `item`,
 * `now` and callbacks; an inline arrow for `onOpen` would defeat it for every card.
 */
export const MeetingCard = memo(function MeetingCard({
  item,
  now,
  onOpen,
  onMap,
}: MeetingCardProps) {
  const { pick, isLao } = useText();
  const { dateListCard: tones, mainTabs } = useTheme().colors.semantic;
  const { width } = useWindowDimensions();
  // Compact stacks the time and bill, stacks the footer, and lifts the one-line limit on the
  // venue, since `numberOfLines` 0 means no limit. One reason is enough: a width of 360 at font
  // scale 1 is compact in Lao but not in Chinese, and scale 1.3 makes it compact in both. Exactly
  // 1.2 or exactly 340 does not count.
  const compact = useFontScale() > 1.2 || width < 340 || isLao;
  // Binds the date once, so the upper part, the venue and the footer all open the same item.
  const open = () => onOpen(item);
  // Shared by the time row and the venue row, which are separate views but must look like one
  // panel.
  const panel = { backgroundColor: tones.panel };
  // Used for the text only. The chip's colour is chosen by the stored value in `item.bill`, so it
  // stays the same when the label is in Lao.
  const bill = dateBillLabel(item.bill, isLao);
  const title = dateTitleLabel(item.title, isLao);

  // The outer view is not pressable, because the map and apply buttons need presses of their own.
  // The venue text opens the date by touch but is kept out of the focus order and from screen
  // readers, as the upper part already offers the same action there.
  return (
    <View
      testID={`meeting-card-${item.id}`}
      style={[styles.card, mainTabSurface(mainTabs), { backgroundColor: tones.surface }]}
    >
      <Pressable
        role="button"
        aria-label={pick(COPY.openLabel) + title}
        onPress={open}
        style={styles.upper}
      >
        <HostRow item={item} published={datePublishedLabel(item.createdAt, now, isLao)} />
        <CardText bold size={16} tone="ink">
          {title}
        </CardText>
        <View style={[styles.timeRow, compact ? styles.stacked : styles.spread, panel]}>
          <View style={styles.row}>
            <MainTabIcon name="clock" size={15} color={tones.rose} />
            <CardText bold size={13} tone="ink">
              {dateDisplayTime(item.startAt, item.timeZone, isLao)}
            </CardText>
          </View>
          {bill !== '' && (
            <CardText chip={item.bill === '发起方请客' ? 'rose' : 'neutral'}>{bill}</CardText>
          )}
        </View>
      </Pressable>
      {/* The panel's lower half stands beside the button: a link inside one could not be reached. */}
      <View style={[styles.venueRow, panel]}>
        <Pressable
          accessible={false}
          tabIndex={-1}
          onPress={open}
          style={[styles.row, styles.venue]}
        >
          <MainTabIcon name="pin" size={15} color={tones.muted} />
          <CardText size={13} tone="body" numberOfLines={compact ? 0 : 1} style={styles.filling}>
            {item.venue}
          </CardText>
        </Pressable>
        <Pressable
          testID={`meeting-map-${item.id}`}
          role="button"
          aria-label={pick(COPY.mapLabel) + item.venue}
          hitSlop={4}
          onPress={() => onMap(item)}
          style={styles.map}
        >
          <CardText medium tone="sky">
            {pick(COPY.map)}
          </CardText>
        </Pressable>
      </View>
      <Footer item={item} compact={compact} onOpen={open} />
    </View>
  );
});

function HostRow({ item, published }: { readonly item: DateListing; readonly published: string }) {
  const { pick } = useText();
  const { rose, roseSoft } = useCardTones();
  const { host } = item;
  // An empty badge hides the chip; its colour depends on the host's gender alone.
  const badge = hostBadge(host);
  // A date without an activity, or with one that has no entry in the table, gives a falsy value,
  // and the label at the end of the row is left out.
  const activity = item.activity && CARD_ACTIVITIES[item.activity];
  // The name column asks for a width that grows with the text: 100 at font scale 1 and 150 at 1.5.
  // When the avatar, this width and the activity no longer fit side by side, the row wraps instead
  // of squeezing the name. The column can still grow into free space and shrink when it is alone
  // on a line.
  const basis = 100 * useFontScale();
  // `filter(Boolean)` drops an empty format or published label, so the separator appears only
  // between two real texts.
  return (
    <View style={styles.hostRow}>
      <HostAvatar dateId={item.id} url={host.avatarUrl} />
      <View style={[styles.host, { flexBasis: basis }]}>
        <View style={styles.wrapping}>
          <CardText bold size={14} tone="ink">
            {host.name}
          </CardText>
          {badge !== '' && (
            <CardText size={11} chip={host.gender === 'female' ? 'rose' : 'sky'}>
              {badge}
            </CardText>
          )}
        </View>
        <CardText>{[item.format, published].filter(Boolean).join(' · ')}</CardText>
      </View>
      {activity && (
        <View style={[styles.row, styles.activity, { backgroundColor: roseSoft }]}>
          <MaterialSymbol name={activity.glyph} size={14} color={rose} />
          <CardText medium tone="rose">
            {pick(activity.label)}
          </CardText>
        </View>
      )}
    </View>
  );
}

interface FooterProps {
  readonly item: DateListing;
  /**
   * Taken from the card instead of being worked out again, so that the footer and the time row
   * change layout together.
   */
  readonly compact: boolean;
  readonly onOpen: () => void;
}

function Footer({ item, compact, onOpen }: FooterProps) {
  const { pick, isLao } = useText();
  const tones = useCardTones();
  // Changes the look and wording of the button, not what it does: in both states a press opens the
  // date, and no application is sent from the card.
  const applied = hasLiveApplication(item);
  const title = dateTitleLabel(item.title, isLao);
  // Companion and record lines may both be empty, and each is then left out with its gap.
  const companion = companionLine(item, isLao);
  const record = recordLine(item.host, isLao);
  // An applied date gets a flat, outlined button in the success colours. Otherwise the button has
  // a shadow and a gradient over solid rose, which also gives it a colour beneath the gradient
  // layer.
  const actionLook = applied
    ? { borderWidth: 1, borderColor: tones.success, backgroundColor: tones.successSoft }
    : { backgroundColor: tones.rose, boxShadow: mainTabShadow('md', tones.actionShadow) };

  // The details link and the apply button share one handler; they differ in label and in place.
  // The larger `hitSlop` makes up for the link being only as tall as its text.
  return (
    <View style={[styles.footer, !compact && styles.spread, { borderTopColor: tones.line }]}>
      <View style={styles.facts}>
        <View style={styles.wrapping}>
          <CardText>{pick(COPY.expects)}</CardText>
          <CardText chip="neutral">{dateConditionLabel(item, isLao)}</CardText>
          <CardText chip="neutral">{ageRange(item, isLao)}</CardText>
        </View>
        {companion !== '' && <CardText>{companion}</CardText>}
        {record !== '' && <CardText>{record}</CardText>}
        <Pressable
          role="button"
          aria-label={pick(COPY.detailsLabel) + title}
          hitSlop={12}
          onPress={onOpen}
          style={styles.details}
        >
          <CardText medium tone="rose">
            {pick(COPY.details)}
          </CardText>
        </Pressable>
      </View>
      <AppPressable
        testID={`meeting-apply-${item.id}`}
        role="button"
        aria-label={pick(COPY.applyLabel) + title}
        onPress={onOpen}
        style={[styles.action, actionLook]}
      >
        {!applied && (
          <View style={styles.gradient}>
            <RoseGradient />
          </View>
        )}
        <CardText bold center size={13} tone={applied ? 'success' : 'onAccent'}>
          {pick(applied ? COPY.applied : COPY.apply)}
        </CardText>
      </AppPressable>
    </View>
  );
}

/**
 * Some values depend on each other. `timeRow` rounds the top corners by 12 and `venueRow` the
 * bottom ones, which joins them into one panel, and `timeRow` has no bottom padding because the
 * venue brings 9 of its own. The button's radius of 20 is half its minimum height of 40, giving
 * round ends, and `gradient` repeats that radius and clips itself, so that the button needs no
 * clipping that could affect its shadow.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 18, padding: 14, marginBottom: 12 },
  upper: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1, maxWidth: '100%' },
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  spread: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  stacked: { alignItems: 'flex-start' },
  hostRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 10,
    rowGap: 6,
  },
  host: { flexGrow: 1, flexShrink: 1 },
  activity: { gap: 4, borderRadius: 999, paddingHorizontal: 9, paddingVertical: 3 },
  timeRow: {
    gap: 6,
    paddingHorizontal: 10,
    paddingTop: 10,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
  },
  venueRow: { flexDirection: 'row', borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  venue: { flex: 1, paddingLeft: 10, paddingVertical: 9 },
  filling: { flex: 1 },
  map: { justifyContent: 'center', paddingHorizontal: 16 },
  footer: { gap: 10, borderTopWidth: 1, marginTop: 12, paddingTop: 10 },
  facts: { flexShrink: 1, gap: 4 },
  details: { alignSelf: 'flex-start' },
  action: {
    minHeight: 40,
    justifyContent: 'center',
    borderRadius: 20,
    paddingHorizontal: 18,
    paddingVertical: 6,
  },
  gradient: { ...StyleSheet.absoluteFill, borderRadius: 20, overflow: 'hidden' },
});
