import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { detailPageOf } from '../common/flowContract';
import { ActionButtons, SecondaryButton } from '../page/buttons';
import { PageLayout } from '../page/PageLayout';
import { type DatePageProps, useDatesPage } from '../page/pageContext';
import { Note, Txt, usePageTones } from '../page/pieces';
import { Glyph, Hairline, Row } from '../page/surfaces';
import { COMPLETED_COPY as COPY } from './completedCopy';
import { DatesCompletedHero } from './DatesCompletedHero';

/** Says that two people met only when the server has said so. */
export function CompletedPage({ date }: DatePageProps) {
  const { model, pick, go, checkInEligible, setHistory } = useDatesPage();
  const { checkIn, checkInLoading, checkInError } = model;
  const wasJustRead =
    checkIn?.dateId === date.id && checkIn.completed && !checkInLoading && !checkInError;

  if (!checkInEligible || !(date.status === 'completed' || wasJustRead)) {
    const back = { title: pick(COPY.backToDetail), onPress: () => go(detailPageOf(date), date) };
    return (
      <PageLayout footer={<ActionButtons primary={back} />}>
        <Note title={pick(COPY.notConfirmed)} body={pick(COPY.notConfirmedBody)} />
      </PageLayout>
    );
  }

  function showHistory(): void {
    setHistory(true);
    go('myDates');
  }
  return (
    <PageLayout
      footer={<ActionButtons primary={{ title: pick(COPY.history), onPress: showHistory }} />}
    >
      <DatesCompletedHero />
      <RecordPanel date={date} />
      <Panel>
        <View style={styles.photo}>
          <Row>
            <Glyph name="photo_camera" size={20} />
            <Txt size={14} weight={700}>
              {pick(COPY.noPhotos)}
            </Txt>
          </Row>
          <Txt size={12} tone="tertiaryText">
            {pick(COPY.noPhotosBody)}
          </Txt>
        </View>
        <SecondaryButton title={pick(COPY.backToMine)} onPress={() => go('myDates')} />
      </Panel>
    </PageLayout>
  );
}

function Panel({ children }: { readonly children: ReactNode }) {
  const { surface, outline } = usePageTones();
  return (
    <View style={[styles.panel, { backgroundColor: surface, borderColor: outline }]}>
      {children}
    </View>
  );
}

function RecordPanel({ date }: DatePageProps) {
  const { model, pick } = useDatesPage();
  const { outline } = usePageTones();
  const own = model.history?.completed;
  const other = model.viewerIsHost ? undefined : date.host.completed;
  const lacksCount = own === undefined || other === undefined;
  const isDouble = date.format === '2v2';
  return (
    <Panel>
      <Row spread>
        <Txt role="heading" size={14} weight={700}>
          {pick(COPY.record)}
        </Txt>
        <Glyph name="verified" tone="tertiaryText" />
      </Row>
      <View style={styles.figures}>
        <Figure label={pick(COPY.ownCount)} count={own} />
        <View style={[styles.divider, { backgroundColor: outline }]} />
        <Figure label={pick(COPY.otherCount)} count={other} />
      </View>
      <Hairline />
      {(lacksCount || !isDouble) && (
        <Row gap={6}>
          <Glyph name="info" size={16} tone="tertiaryText" />
          <Txt size={12} tone="tertiaryText">
            {pick(lacksCount ? COPY.countMissing : COPY.countsFromServer)}
          </Txt>
        </Row>
      )}
      {isDouble && (
        <Txt size={12} tone="tertiaryText">
          {pick(COPY.guests)}
        </Txt>
      )}
    </Panel>
  );
}

function Figure({ label, count }: { readonly label: string; readonly count: number | undefined }) {
  return (
    <View accessible style={styles.figure}>
      <Txt size={24} weight={800} tone="positive" tabular>
        {count ?? '—'}
      </Txt>
      <Txt center size={12} tone="secondaryText">
        {label}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { borderRadius: 16, borderWidth: 1, padding: 20, gap: 14 },
  photo: { gap: 4 },
  figures: { flexDirection: 'row', gap: 12 },
  figure: { flex: 1, alignItems: 'center', gap: 2 },
  divider: { width: 1 },
});
