import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useController } from '../../core/state/useController';
import { ProfileSheet } from '../../profile/sheets/ProfileSheet';
import { Button } from '../../social/kit/Button';
import { Field } from '../../social/kit/Field';
import { Text } from '../../social/kit/Text';
import { locationFacade } from '../../social/location/locationFacade';
import { createPlaceLookup, isPlaceName } from './placeLookup';
import { MAX_PLACE_NAME } from './postLimits';

const ALERTS = {
  permission: ['定位权限未开启，可手动填写地点或不添加位置。', 'ບໍ່ມີສິດຕຳແໜ່ງ. ໃສ່ຊື່ເອງ ຫຼື ບໍ່ເພີ່ມສະຖານທີ່ໄດ້.'],
  location: ['暂时无法识别当前位置，可重试或手动填写地点。', 'ບໍ່ສາມາດຮັບສະຖານທີ່. ລອງໃໝ່ ຫຼື ໃສ່ຊື່ເອງ.'],
  invalid: ['地点名称最多 100 字，请使用单行文字。', 'ຊື່ສະຖານທີ່ບໍ່ເກີນ 100 ຕົວອັກສອນໃນແຖວດຽວ.'],
} satisfies Record<string, TextPair>;

interface PostLocationPickerProps {
  readonly value: string | null;
  /** Null removes the place. Coordinates never leave this sheet. */
  readonly select: (name: string | null) => void;
  readonly close: () => void;
}

export function PostLocationPicker({ value, select, close }: PostLocationPickerProps) {
  const { text: t, pick } = useText();
  const [{ text, loading, issue }, lookup] = useController(
    () => createPlaceLookup(value ?? '', locationFacade),
    [],
  );
  const name = text.trim();
  const valid = isPlaceName(name);

  const stopping = (leave: () => void) => () => {
    lookup.stop();
    leave();
  };
  const alert = (kind: keyof typeof ALERTS) => (
    <Text role="alert" variant="bodySmall" colorVariant="error">
      {pick(ALERTS[kind])}
    </Text>
  );

  return (
    <ProfileSheet
      title={t('所在位置', 'ສະຖານທີ່')}
      close={stopping(close)}
      confirm={stopping(() => select(name))}
      disabled={!valid || loading}
    >
      <View style={styles.form}>
        <Text variant="bodySmall" colorVariant="secondary">
          {t(
            '确认后将地点名称附加到这条动态，按动态的可见范围展示。',
            'ຊື່ສະຖານທີ່ຈະສະແດງກັບໂພສຕາມການເບິ່ງທີ່ເລືອກ.',
          )}
        </Text>
        <Button
          variant="secondary"
          title={t('使用当前位置', 'ໃຊ້ຕຳແໜ່ງປັດຈຸບັນ')}
          loading={loading}
          onPress={() => void lookup.locate()}
        />
        <Field
          label={t('地点名称', 'ຊື່ສະຖານທີ່')}
          placeholder={t('可手动填写地点名称', 'ສາມາດໃສ່ຊື່ສະຖານທີ່ເອງ')}
          limit={MAX_PLACE_NAME}
          value={text}
          onChangeText={lookup.type}
        />
        {issue && alert(issue)}
        {name !== '' && !valid && alert('invalid')}
        {value ? (
          <Button
            variant="ghost"
            title={t('不显示位置', 'ບໍ່ສະແດງສະຖານທີ່')}
            onPress={stopping(() => select(null))}
          />
        ) : null}
      </View>
    </ProfileSheet>
  );
}

const styles = StyleSheet.create({ form: { gap: 14 } });
