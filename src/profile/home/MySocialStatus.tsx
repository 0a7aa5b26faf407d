/*
 * Shows how complete the social profile is and offers the next step: editing, reopening a closed
 * profile or resuming a paused one. The card reports score and readiness from `profile` and
 * `home`, and the buttons below it call `home`, whose `write` state comes back as a loading button
 * or an error notice. The status has one value at a time, so at most one of the two restoring
 * buttons appears.
 */
import { StyleSheet, View } from 'react-native';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Card } from '../../social/kit/layout';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { MySocialButton } from './MySocialButton';
import { scoreText } from './MySocialManagement';
import type { SocialHome } from './useSocialHome';

export function MySocialStatus({
  profile,
  home,
}: {
  readonly profile: SocialProfileRecord;
  readonly home: SocialHome;
}) {
  const t = useSocialText();
  const { write, capabilities, profileEnabled } = home;
  // Reopening goes through `home.ask`, while resuming calls `home.send` directly, with no question
  // first, and so checks here that the version is known. A missing score shows the waiting text
  // instead of a percentage. The retry after a failed write is `home.refresh`, not another call of
  // `home.send`.
  return (
    <View style={styles.page}>
      <Card>
        {profile.display_name !== '' && (
          <Text role="heading" variant="h2" bold>
            {profile.display_name}
          </Text>
        )}
        <Text bold colorVariant="accent">
          {`${t('资料完整度', 'ຄວາມຄົບຖ້ວນ')} ${scoreText(profile) ?? t('待获取', 'ລໍຖ້າ')}`}
        </Text>
        {home.isInteractReady ? (
          <Text>{t('资料完整，可以使用社交功能', 'ໂປຣໄຟລ໌ຄົບແລ້ວ ສາມາດໃຊ້ສັງຄົມໄດ້')}</Text>
        ) : (
          <>
            <Text>{t('完善资料即可使用社交功能', 'ຕື່ມໂປຣໄຟລ໌ໃຫ້ຄົບເພື່ອໃຊ້ສັງຄົມ')}</Text>
            <Text colorVariant="secondary">{`• ${t('请检查并补齐社交资料', 'ກະລຸນາຕື່ມຂໍ້ມູນໂປຣໄຟລ໌ໃຫ້ຄົບ')}`}</Text>
          </>
        )}
        {capabilities.data && !home.isPostingOpen && (
          <Text colorVariant="secondary">
            {t('社区功能暂未开放，暂时无法发布动态。', 'ຊຸມຊົນຍັງບໍ່ເປີດ, ຍັງສ້າງໂພສບໍ່ໄດ້.')}
          </Text>
        )}
      </Card>
      <MySocialButton
        variant="secondary"
        title={t('编辑资料', 'ແກ້ໄຂໂປຣໄຟລ໌')}
        disabled={!home.canEdit || write.isPending}
        onPress={home.edit}
      />
      {profile.profile_status === 'closed' && (
        <MySocialButton
          title={t('恢复社交', 'ຟື້ນຟູສັງຄົມ')}
          disabled={!profileEnabled}
          loading={write.isPending}
          onPress={() => home.ask('reopen')}
        />
      )}
      {profile.profile_status === 'paused' && (
        <MySocialButton
          title={t('恢复发现', 'ຟື້ນຟູຄົ້ນພົບ')}
          disabled={!profileEnabled || profile.version === undefined}
          loading={write.isPending}
          onPress={() => home.send('resume')}
        />
      )}
      <ErrorNotice error={capabilities.error} />
      <ErrorNotice operation error={write.error} retry={home.refresh} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { gap: 12, paddingTop: 8 } });
