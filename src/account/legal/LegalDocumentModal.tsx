import { type Ref, useRef } from 'react';
import { Modal, StyleSheet, type Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useI18n } from '../../core/i18n/context';
import { useModalFeedback } from '../../design/feedback/useModalFeedback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { focusForScreenReader } from '../../platform/accessibility';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppButton } from '../../ui/button/AppButton';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { WindowTapShield } from '../../ui/tapShield/TapShieldViews';
import {
  LEGAL_DRAFT_VERSION,
  type LegalDocumentName,
  legalDocuments,
  legalDraftNotice,
} from './legalDocuments';

const COPY = {
  zh: { back: '返回填写', done: '阅读完毕，返回填写' },
  lo: { back: 'ກັບຄືນຫາແບບຟອມ', done: 'ອ່ານແລ້ວ, ກັບໄປຕື່ມແບບຟອມ' },
} as const;

interface LegalDocumentModalProps {
  readonly document: LegalDocumentName | null;
  readonly onClose: () => void;
}

/** Shows one of the legal texts over the form that refers to it. */
export function LegalDocumentModal({ document, onClose }: LegalDocumentModalProps) {
  const mayShow = useModalFeedback(document !== null);
  const heading = useRef<Text>(null);
  if (!document) return null;
  return (
    <Modal
      visible={mayShow}
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      onShow={() => focusForScreenReader(heading.current)}
    >
      {/* The key lets every document begin at its top. */}
      <Reader key={document} name={document} heading={heading} onClose={onClose} />
      <WindowTapShield />
    </Modal>
  );
}

interface ReaderProps {
  readonly name: LegalDocumentName;
  readonly heading: Ref<Text>;
  readonly onClose: () => void;
}

function Reader({ name, heading, onClose }: ReaderProps) {
  const { lang } = useI18n();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { title, sections } = legalDocuments[name];
  const isLao = lang === 'lo';
  const copy = COPY[lang];
  return (
    <ScreenContainer>
      <AppTopAppBar title={title[lang]} onBack={onClose} backAccessibilityLabel={copy.back} />
      <AppScrollView contentContainerStyle={{ paddingBottom: bottom }}>
        <View style={styles.column}>
          <AppText ref={heading} role="heading" variant="h2" bold isLao={isLao}>
            {title[lang]}
          </AppText>
          <InlineFeedback tone="warn" message={legalDraftNotice[lang]} />
          <AppText m3Role="bodyMedium" style={{ color: colors.onSurfaceVariant }}>
            {LEGAL_DRAFT_VERSION}
          </AppText>
          {sections.map((section) => (
            <View key={section.title.zh} style={styles.section}>
              <AppText role="heading" m3Role="titleMedium" bold>
                {section.title[lang]}
              </AppText>
              <AppText selectable m3Role="bodyLarge" style={{ lineHeight: isLao ? 30 : 26 }}>
                {section.body[lang]}
              </AppText>
            </View>
          ))}
          <AppButton title={copy.done} onPress={onClose} />
        </View>
      </AppScrollView>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 680, alignSelf: 'center', padding: 24, gap: 20 },
  section: { gap: 8 },
});
