import { View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppButton } from '../../ui/button/AppButton';
import { AppPage } from '../../ui/layout/AppPage';
import { layout } from '../kit/look';
import { useGameText } from '../kit/useGameText';

export function LoginPrompt() {
  const { text } = useGameText();
  const goBack = useGoBack();
  const signIn = useSignInRequest();
  return (
    <AppPage appearance="course" title={text('课程闯关', 'ເກມການຮຽນ')} onBack={goBack}>
      <View style={layout.stack}>
        <AppText>
          {text(
            '登录后开始学习，保存你的学习方式和练习进度。',
            'ເຂົ້າລະບົບເພື່ອຮຽນ ແລະ ບັນທຶກວິທີຮຽນກັບຄວາມຄືບໜ້າ',
          )}
        </AppText>
        <AppButton title={text('登录', 'ເຂົ້າລະບົບ')} onPress={signIn} />
      </View>
    </AppPage>
  );
}
