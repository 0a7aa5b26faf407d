import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { AppPressable } from '../../ui';
import { useFeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import { readingReviewApi } from '../api/readingReviewApi';
import { Access, SignInNotice } from '../frame/Access';
import { Copy, ReadingButton } from '../frame/controls';
import { ReadNotice } from '../frame/Notice';
import { ReadingShell, useContentEnd } from '../frame/ReadingShell';
import { styles } from '../frame/styles';
import { useView } from '../frame/useView';
import { useReviewSession } from '../session/useReadingSession';
import { useUnresolved } from '../session/useUnresolved';
import { useWorkbookRead } from './useWorkbookRead';
import { WorkbookRow } from './WorkbookRow';

const PAGE_SIZE = 20;
const ROW_GAP = { gap: 10 };

export function ReadingWorkbooksScreen() {
  const { copy, palette } = useView();
  const { alert } = useFeedbackAlert();
  const end = useContentEnd();
  const session = useReviewSession();
  const unresolved = useUnresolved(session.state);
  const type = useRouteParams('ReadingWorkbooks').letterOnly === true ? 'lo_letter' : undefined;
  const [page, setPage] = useState(1);
  const { read, shown } = useWorkbookRead(session, ['reading-workbooks', type, page], (signal) =>
    readingReviewApi.workbooks(
      { device_key: session.deviceKey, content_type: type, page, page_size: PAGE_SIZE },
      signal,
    ),
  );

  if (!session.model || (!shown && !session.canSend)) {
    return (
      <ReadingShell>
        <Access context={session} />
      </ReadingShell>
    );
  }

  const books = shown?.items ?? [];
  const hasNext = shown !== undefined && !read.error && page * shown.page_size < shown.total;
  const turn = (title: string, to: number) => (
    <ReadingButton
      variant="secondary"
      fullWidth={false}
      title={title}
      onPress={() => setPage(to)}
    />
  );
  return (
    <ReadingShell
      scroll={false}
      backgroundColor={palette.softSurface}
      flatBackButton
      headerDividerColor={palette.divider}
      action={
        <AppPressable
          accessibilityRole="button"
          accessibilityLabel={copy.help}
          hitSlop={8}
          onPress={() => alert(copy.helpTitle, copy.helpMessage)}
          style={styles.helpButton}
        >
          <CircleQuestionMark size={22} color={palette.secondary} />
        </AppPressable>
      }
    >
      <FlatList
        data={books}
        keyExtractor={({ id }) => id}
        contentContainerStyle={[styles.content, ROW_GAP, end]}
        renderItem={({ item, index }) =>
          item.availability === 'available' ? <WorkbookRow book={item} index={index} /> : null
        }
        ListHeaderComponent={
          <>
            <SignInNotice />
            {unresolved && <Copy colorVariant="secondary">{copy.unresolved}</Copy>}
          </>
        }
        ListEmptyComponent={<ReadNotice read={read} empty={copy.empty} />}
        ListFooterComponent={
          <View style={styles.group}>
            <View style={styles.wrap}>
              {page > 1 && turn(copy.previous, page - 1)}
              {hasNext && turn(copy.next, page + 1)}
            </View>
            {books.length > 0 && <TipCard />}
          </View>
        }
      />
    </ReadingShell>
  );
}

function TipCard() {
  const { copy, palette } = useView();
  return (
    <View
      style={[
        styles.tipCard,
        { backgroundColor: palette.tipSurface, borderColor: palette.tipOutline },
      ]}
    >
      <Lightbulb size={20} color={palette.primary} />
      <View style={styles.tipCopy}>
        <Copy bold color={palette.primaryInk}>
          {copy.tipTitle}
        </Copy>
        <Copy color={palette.tipText} style={styles.tipText}>
          {copy.tipMessage}
        </Copy>
      </View>
    </View>
  );
}
