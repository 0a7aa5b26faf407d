import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { validateProfile } from '../../social/api/profileInput';
import { Button } from '../../social/kit/Button';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Card } from '../../social/kit/layout';
import { useSocialText } from '../../social/kit/useSocialText';
import { useAuth } from '../../startup/auth/AuthContext';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { missingProfileFields } from '../fields/missingProfileFields';
import { FormControls, Hint } from './FormControls';
import { PhotoRow } from './PhotoRow';
import type { ProfileEditorFormProps } from './ProfileEditorForm';
import { editorSizes, ProfileEditorText } from './ProfileEditorText';
import { SelectionSheet } from './SelectionSheet';
import { StaleNotice } from './StaleNotice';
import type { ProfileFormView } from './useProfileForm';

type FormPageProps = ProfileEditorFormProps & { readonly form: ProfileFormView };

/** One field, or without one all that were missing when the page opened. */
export function FormPage(props: FormPageProps) {
  const { form, profile, catalog, field, photos, prompts, checking = false } = props;
  const t = useSocialText();
  const [missing] = useState(() => missingProfileFields(profile, catalog));
  const shown = field ? [field] : missing;
  const { selection, actions } = form;
  return (
    <View style={styles.page}>
      {!field && (
        <View style={styles.heading}>
          <ProfileEditorText role="heading" bold style={editorSizes.title}>
            {t('补充以下资料后继续', 'ຕື່ມຂໍ້ມູນແລ້ວດຳເນີນຕໍ່')}
          </ProfileEditorText>
          <Hint>{t('可以分几次填写，离开前请先保存', 'ຕື່ມເທື່ອລະໜ້ອຍໄດ້ ບັນທຶກກ່ອນອອກ')}</Hint>
        </View>
      )}
      {field === 'photos' && photos}
      {!field && shown.includes('photos') && (
        <PhotoRow profile={profile} onPress={() => actions.open('photos')} />
      )}
      {!field && !profile.languages?.length && <DirectionCard />}
      <StaleNotice form={form} />
      <FormControls form={form} catalog={catalog} shown={shown} />
      {shown.includes('prompts') && prompts}
      {field !== 'photos' && field !== 'prompts' && <Footer {...props} />}

      <SheetPresence visible={selection !== null && selection !== 'photos'}>
        <SelectionSheet {...{ form, catalog, checking }} inline={false} close={actions.cancel} />
      </SheetPresence>
      <Dialog open={selection === 'photos'} title={t('主照片', 'ຮູບຫຼັກ')} close={actions.cancel}>
        {photos}
      </Dialog>
    </View>
  );
}

function DirectionCard() {
  const t = useSocialText();
  const learns = useAuth().session.learningDirection?.learning_language;
  const labels = { zh: t('学习中文', 'ພາສາຈີນ'), lo: t('学习老挝语', 'ພາສາລາວ') };
  return (
    <Card>
      <View style={styles.heading}>
        <ProfileEditorText medium style={editorSizes.body}>
          {t('学习语言 · ', 'ພາສາທີ່ຮຽນ · ') + (learns ? labels[learns] : t('尚未设置', 'ຍັງບໍ່ໄດ້ຕັ້ງ'))}
        </ProfileEditorText>
        <Hint>{t('来自账号学习方向', 'ຈາກພາສາທີ່ເລືອກໃນບັນຊີ')}</Hint>
      </View>
    </Card>
  );
}

function Footer({ form, field, completion, completionFeedback, checking = false }: FormPageProps) {
  const t = useSocialText();
  const { primary } = useTheme().colors;
  return (
    <View style={styles.footer}>
      {!field && (
        <View style={styles.promise}>
          <CircleCheck size={16} color={primary} />
          <View style={styles.grows}>
            <Hint>{t('资料补全并保存后即可使用社交功能', 'ຕື່ມແລະບັນທຶກໂປຣໄຟລ໌ແລ້ວໃຊ້ສັງຄົມໄດ້')}</Hint>
          </View>
        </View>
      )}
      <ErrorNotice operation error={form.error} />
      {form.attempted && !validateProfile(form.input) && (
        <ProfileEditorText role="alert" colorVariant="error" style={editorSizes.body}>
          {t('请检查昵称、日期及填写内容', 'ກະລຸນາກວດຂໍ້ມູນ')}
        </ProfileEditorText>
      )}
      {form.savedNotice && (
        <ProfileEditorText role="alert" colorVariant="success" style={editorSizes.body}>
          {t('资料已保存', 'ບັນທຶກແລ້ວ')}
        </ProfileEditorText>
      )}
      {completionFeedback}
      <Button
        title={completion ? t('保存并继续', 'ບັນທຶກແລະດຳເນີນຕໍ່') : t('保存', 'ບັນທຶກ')}
        loading={form.saving || checking}
        disabled={form.stale || checking}
        onPress={form.actions.save}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 20 },
  heading: { gap: 4 },
  footer: { gap: 12 },
  promise: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grows: { flex: 1 },
});
