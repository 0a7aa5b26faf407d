/*
 * Leads from a table of list samples into a sample and on to a detail page, keeping each opened
 * sample mounted behind the one in front. Which layer is in front follows from the open sample and
 * the detail title together. The language and notification settings are held here and shared by
 * the samples that show them, and a single language sheet serves them all. Back steps undo the
 * layers from the top down.
 */
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useBackStep } from '../../navigation/back/useBackStep';
import { AppList, AppListItem, AppListSection, AppPage } from '../../ui';
import { BottomSheet } from '../../ui/feedback';
import type { CatalogPageProps } from '../common/catalogPage';
import { DetailLayer } from '../common/DetailLayer';
import { EdgeToEdge } from '../common/EdgeToEdge';
import { Note } from '../common/Note';
import { PageLayer } from '../common/PageLayer';
import { useUndoOffer } from '../common/useUndoOffer';
import { ListScrollExample } from './ListScrollExample';
import { LIST_EXAMPLES, LIST_GROUPS, type ListExample, type ListExampleKey } from './listExamples';
import { InteractionsSample, LeadingSample, RowsSample, StatesSample } from './RowSamples';
import type { ListLanguage, ListSettings } from './SettingsSection';
import { CardsSample, SectionedSample, SegmentedSample, StandardSample } from './TypeSamples';

/**
 * A pile of layers in one screen: the table of samples, every sample opened so far, and a detail
 * page. What is not in front stays mounted, so it is found again as it was left.
 */
export function ListCatalog({ onBack }: CatalogPageProps) {
  const { text, pick } = useText();
  // Shared by the whole screen, so the offer has to be withdrawn by hand whenever the sample that
  // made it is left or covered.
  const undo = useUndoOffer();
  // The sample in front, or undefined for the table. It says nothing about which samples exist;
  // mounted does that.
  const [open, setOpen] = useState<ListExample>();
  // Grows as samples are opened and is not shortened when they close, which is what keeps their
  // scroll position and state.
  const [mounted, setMounted] = useState<readonly ListExample[]>([]);
  // Compared with undefined throughout and not tested for truth, so even an empty title would
  // count as an open detail page.
  const [detail, setDetail] = useState<string>();
  const [language, setLanguage] = useState<ListLanguage>('中文');
  const [notified, setNotified] = useState(true);
  const [choosing, setChoosing] = useState(false);
  // More than one sample can have a language row, so the ref is pointed at the row that was
  // pressed and the sheet returns focus to that one.
  const languageRow = useRef<View>(null);

  // Adds a sample on its first opening and merely brings it forward later. Opening A, then B, then
  // A again leaves [A, B] with A in front. The test compares object identity, which works because
  // the examples come straight from the LIST_EXAMPLES array.
  const openExample = (example: ListExample) => {
    setMounted((before) => (before.includes(example) ? before : [...before, example]));
    setOpen(example);
  };
  // The sample stays in mounted; clearing open just takes it out of the front.
  const closeExample = () => {
    undo.withdraw();
    setOpen(undefined);
  };
  const openDetail = (title: string) => {
    undo.withdraw();
    setDetail(title);
  };
  const closeDetail = () => setDetail(undefined);
  const closeLanguages = () => setChoosing(false);

  // The order mirrors the pile, topmost first, and one step closes one thing. From a detail page,
  // three steps lead to the sample, to the table and out through onBack. Testing open before
  // detail would close the sample underneath and leave its detail page standing.
  useBackStep(() => {
    if (choosing) closeLanguages();
    else if (detail !== undefined) closeDetail();
    else if (open === undefined) onBack();
    else closeExample();
  });

  const settings: ListSettings = {
    language,
    // The row is stored before the sheet opens, so the sheet already finds its focus target when
    // it becomes visible.
    chooseLanguage: (row) => {
      languageRow.current = row;
      setChoosing(true);
    },
    notified,
    // Works on the previous value, so two toggles in quick succession cancel out instead of both
    // writing the same result.
    toggleNotified: () => setNotified((before) => !before),
  };
  // The record type demands an entry for every key except scroll, so a new sample key without
  // content fails the type check. The elements are cheap to create on each render: one is mounted
  // only when its sample is in the mounted list. The scroll sample is left out because it needs to
  // know whether it is in front and shows its details itself.
  const contents: Record<Exclude<ListExampleKey, 'scroll'>, ReactNode> = {
    standard: <StandardSample settings={settings} openDetail={openDetail} />,
    segmented: <SegmentedSample openDetail={openDetail} />,
    sectioned: <SectionedSample openDetail={openDetail} />,
    cards: <CardsSample openDetail={openDetail} />,
    rows: <RowsSample />,
    leading: <LeadingSample openDetail={openDetail} />,
    interactions: <InteractionsSample settings={settings} openDetail={openDetail} />,
    states: <StatesSample offerUndo={undo.offer} />,
  };

  // A group is known by its position: the index in LIST_GROUPS is matched against each example's
  // group number. Reordering the groups therefore moves the examples under other titles unless
  // their numbers change too.
  return (
    <View style={styles.fill}>
      <PageLayer front={open === undefined}>
        <AppPage
          title={text('列表与列表项', 'ລາຍການ ແລະ ແຖວລາຍການ')}
          onBack={onBack}
          active={open === undefined}
          testID="list-catalog"
        >
          <Note>
            {text(
              '选择列表类型、列表项或交互流程。操作仅影响本地示例。',
              'ເລືອກປະເພດລາຍການ, ແຖວ ຫຼື ຂັ້ນຕອນ. ມີຜົນຕໍ່ຕົວຢ່າງເທົ່ານັ້ນ.',
            )}
          </Note>
          <EdgeToEdge>
            {LIST_GROUPS.map((title, group) => (
              <AppListSection key={title[0]} title={pick(title)}>
                <AppList>
                  {LIST_EXAMPLES.filter((example) => example.group === group).map((example) => (
                    <AppListItem
                      key={example.key}
                      kind="navigation"
                      title={pick(example.title)}
                      description={pick(example.summary)}
                      testID={
                        example.key === 'scroll'
                          ? 'list-scroll-example'
                          : `list-open-${example.key}`
                      }
                      onPress={() => openExample(example)}
                    />
                  ))}
                </AppList>
              </AppListSection>
            ))}
          </EdgeToEdge>
        </AppPage>
      </PageLayer>

      {mounted.map((example) => {
        const { key } = example;
        // An open detail page takes the front from every sample, while the language sheet does
        // not: it leaves the layer in front and only makes the page inactive through the active
        // prop below.
        const front = example === open && detail === undefined;
        return (
          <PageLayer key={key} front={front}>
            {key === 'scroll' ? (
              <ListScrollExample onBack={closeExample} active={front} />
            ) : (
              <SamplePage example={example} active={front && !choosing} onBack={closeExample}>
                {contents[key]}
              </SamplePage>
            )}
          </PageLayer>
        );
      })}

      {detail !== undefined && (
        <DetailLayer
          title={detail}
          text={text(
            '这是所选内容的本地详情示例。返回后保留来源列表的位置和状态。',
            'ນີ້ແມ່ນລາຍລະອຽດຕົວຢ່າງ. ກັບຄືນແລ້ວຍັງຮັກສາຈຸດ ແລະ ສະຖານະເດີມ.',
          )}
          returnLabel={text('返回列表', 'ກັບຄືນ')}
          returnTestID="list-detail-back"
          onBack={closeDetail}
          testID="list-detail-screen"
        />
      )}

      <BottomSheet
        visible={choosing}
        kind="selection"
        contentPadding={false}
        title={text('界面语言', 'ພາສາ')}
        testID="list-language-sheet"
        returnFocusRef={languageRow}
        onClose={closeLanguages}
      >
        <AppList>
          {(['中文', 'ພາສາລາວ'] as const).map((name) => (
            <AppListItem
              key={name}
              kind="check"
              title={name}
              selected={name === language}
              onPress={() => {
                // The choice is stored here, so each sample given the settings shows the new
                // language, not just the one whose row opened the sheet.
                setLanguage(name);
                closeLanguages();
              }}
            />
          ))}
        </AppList>
      </BottomSheet>
    </View>
  );
}

interface SamplePageProps {
  example: ListExample;
  active: boolean;
  onBack: () => void;
  children: ReactNode;
}

/**
 * The common frame for all samples but the scrolling one, which brings its own list and must not
 * sit inside another scrolling page. The example's key makes the testIDs, as in list-example-cards
 * and list-cards-back.
 */
function SamplePage({ example, active, onBack, children }: SamplePageProps) {
  const { pick } = useText();
  const { key, title, summary } = example;
  return (
    <AppPage
      title={pick(title)}
      onBack={onBack}
      active={active}
      testID={`list-example-${key}`}
      backButtonTestID={`list-${key}-back`}
    >
      <Note>{pick(summary)}</Note>
      <EdgeToEdge>{children}</EdgeToEdge>
    </AppPage>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
