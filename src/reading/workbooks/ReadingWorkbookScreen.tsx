import BookOpen from 'lucide-react-native/icons/book-open';
import { View } from 'react-native';
import { parseRouteId } from '../../core/ids/routeIds';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { AppText } from '../../ui';
import { readingReviewApi } from '../api/readingReviewApi';
import type { AvailableWorkbook } from '../api/reviewRecords';
import { Access, SignInNotice } from '../frame/Access';
import { Copy, ReadingButton } from '../frame/controls';
import { Meter } from '../frame/Meter';
import { Notice, ReadNotice } from '../frame/Notice';
import { ReadingShell } from '../frame/ReadingShell';
import { styles } from '../frame/styles';
import { useView } from '../frame/useView';
import { useReviewSession } from '../session/useReadingSession';
import type { OpenRound } from './entryActions';
import { ReadingWorkbookActions } from './ReadingWorkbookActions';
import { useWorkbookRead } from './useWorkbookRead';

export function ReadingWorkbookScreen() {
  const { copy, palette } = useView();
  const id = parseRouteId(useRouteParams('ReadingWorkbook').workbookId);
  return (
    <ReadingShell backgroundColor={palette.softSurface}>
      {id ? <Workbook key={id} id={id} /> : <Notice text={copy.invalidRoute} />}
    </ReadingShell>
  );
}

function Workbook({ id }: { id: string }) {
  const { copy, navigation } = useView();
  const session = useReviewSession();
  const { read, shown: book } = useWorkbookRead(session, ['reading-workbook', id], (signal) =>
    readingReviewApi.workbook(id, session.deviceKey, signal),
  );
  const open: OpenRound = (roundId, protocol) =>
    navigation.navigate('ReadingRound', { roundId, protocol });

  if (!session.model || (!book && !session.canSend)) return <Access context={session} />;
  if (!book) return <ReadNotice read={read} />;
  if (book.availability === 'withdrawn') {
    const { active_round_id: roundId, active_protocol_version: protocol } = book;
    return (
      <>
        <Notice text={copy.withdrawn} />
        {roundId && (
          <ReadingButton title={copy.summary} onPress={() => open(roundId, protocol ?? 1)} />
        )}
      </>
    );
  }
  return (
    <>
      <SignInNotice />
      <CoverageCard book={book} />
      <ReadingWorkbookActions book={book} onOpen={open} />
    </>
  );
}

function CoverageCard({ book }: { book: AvailableWorkbook }) {
  const { copy, colors, palette } = useView();
  const { covered_count: covered, available_count: total } = book;
  return (
    <View
      style={[styles.detailHero, { backgroundColor: colors.surface, borderColor: palette.outline }]}
    >
      <View style={[styles.bookIconLarge, { backgroundColor: palette.primaryContainer }]}>
        <BookOpen size={30} color={palette.primary} />
      </View>
      <AppText variant="h2" center accessibilityRole="header" style={{ color: palette.ink }}>
        {book.title}
      </AppText>
      <Copy variant="bodySmall" center color={palette.muted}>
        {`${copy[book.content_type]} · ${copy.total}${total}`}
      </Copy>
      <Copy medium center color={covered > 0 ? palette.primary : palette.secondary}>
        {`${copy.covered} ${covered} / ${total}`}
      </Copy>
      <Meter
        value={covered}
        total={total}
        label={copy.covered}
        track={styles.progressMeter}
        fill={styles.meterFill}
      />
      {book.description !== '' && (
        <AppText variant="bodySmall" center style={{ color: palette.secondary }}>
          {book.description}
        </AppText>
      )}
    </View>
  );
}
