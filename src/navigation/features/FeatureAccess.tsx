/*
 * Puts a screen behind a switch of the server. The gate takes one access record and shows the
 * children, the caller's fallback or the built-in feedback. The feedback works from that record
 * alone and asks nothing itself, so a fallback can draw it too with settings of its own.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { isNetworkReadError } from '../../core/network/readErrors';
import type { TabTarget } from '../../core/query';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { AppButton } from '../../ui/button/AppButton';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { useSocialNavigation } from '../entries/useSocialNavigation';
import { useTabReady } from '../readiness/useTabReady';
import type { Feature } from './readFeatureAccess';
import { type FeatureAccessRecord, useFeatureAccess } from './useFeatureAccess';

/**
 * Both discovery modes report to the same tab, `partner`.
 */
const TARGETS: Readonly<Record<Feature, TabTarget>> = {
  chat: 'chats',
  community: 'community',
  discoverySingle: 'partner',
  discoveryList: 'partner',
};

const OFF = {
  chat: { zh: '消息暂未开放', lo: 'ຂໍ້ຄວາມຍັງບໍ່ເປີດ' },
  community: { zh: '友集暂未开放', lo: 'ໝູ່ເພື່ອນຍັງບໍ່ເປີດ' },
  discoverySingle: { zh: '此模式暂未开放', lo: 'ໂໝດນີ້ຍັງບໍ່ເປີດ' },
  discoveryList: { zh: '此模式暂未开放', lo: 'ໂໝດນີ້ຍັງບໍ່ເປີດ' },
} as const;
/**
 * For failures other than those of the network, such as an answer that does not fit the schema.
 */
const FAILED = { zh: '暂时无法连接', lo: 'ເຊື່ອມຕໍ່ບໍ່ສຳເລັດ' };
const BACK = { zh: '返回', lo: 'ກັບຄືນ' };

interface FeatureAccessProps {
  readonly feature: Feature;
  readonly children?: ReactNode;
  /** Shown while the feature is not on, in place of the notice. */
  readonly fallback?: (access: FeatureAccessRecord) => ReactNode;
}

/** Shows its children only while the server has the feature switched on. */
export function FeatureAccess({ feature, children, fallback }: FeatureAccessProps) {
  const access = useFeatureAccess(feature);
  // Once the feature is on, the children speak for the tab.
  useTabReady(TARGETS[feature], !access.loading, !access.enabled);
  // `enabled` is looked at before anything else, so the children show whatever `loading` and
  // `error` say.
  if (access.enabled) return children;
  // A fallback is also called while the switch is being read or after a failure, so it has to tell
  // these cases apart by the record.
  return fallback ? fallback(access) : <FeatureAccessFeedback feature={feature} access={access} />;
}

interface FeatureAccessFeedbackProps {
  readonly feature: Feature;
  readonly access: FeatureAccessRecord;
  /**
   * Concerns the notice that the feature is off; the loading and failure views have no such
   * button.
   */
  readonly showBack?: boolean;
}

/** Says why a feature is not there. */
export function FeatureAccessFeedback({
  feature,
  access: { loading, error },
  showBack = true,
}: FeatureAccessFeedbackProps) {
  const { lang } = useI18n();
  const navigation = useSocialNavigation();

  // The order of the checks matters: a feature may be called closed once loading and errors are
  // ruled out, or a lost connection would read as a decision of the server.
  if (loading || isNetworkReadError(error)) {
    const read = { pending: loading, error };
    // The community shows its feedback as a padded line, the other features as a page.
    if (feature !== 'community') return <ReadFeedback {...read} mode="page-error" />;
    return (
      <View style={styles.line}>
        <ReadFeedback {...read} />
      </View>
    );
  }
  if (error) {
    return (
      <View style={styles.notice} testID={`${feature}-checking`}>
        <AppText center role="alert">
          {FAILED[lang]}
        </AppText>
      </View>
    );
  }
  // Reached with an answer that says off. The way back also needs a screen beneath: one that
  // stands alone in its stack gets the text without a button.
  return (
    <View style={styles.notice} testID={`${feature}-unavailable`}>
      <AppText center role="alert">
        {OFF[feature][lang]}
      </AppText>
      {showBack && navigation.canGoBack() ? (
        <AppButton
          title={BACK[lang]}
          variant="text"
          onPress={() => navigation.goBack()}
          style={styles.back}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: LAYOUT_TOKENS.spacing.group,
    padding: LAYOUT_TOKENS.spacing.section,
  },
  line: { paddingHorizontal: 16 },
  back: { alignSelf: 'center' },
});
