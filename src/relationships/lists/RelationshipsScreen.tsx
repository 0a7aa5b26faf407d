/*
 * Frames the relationship lists with a title and a way back, and holds which kind is open. The
 * route names the kind at first, then the tabs or a newer link change it.
 */
import { useState } from 'react';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { Shell } from '../../social/kit/Shell';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { knownKind } from './listKinds';
import { RelationshipsView } from './RelationshipsView';

export function RelationshipsScreen() {
  const t = useSocialText();
  // Serves as the view's key, so a change of account mounts the lists anew with none of the former
  // state.
  const account = useSocialAccount();
  const goBack = useGoBack((navigation) =>
    navigation.navigate('SocialMe', { section: 'management' }),
  );
  const { kind: asked } = useRouteParams('SocialRelationships');
  const [held, setHeld] = useState({ asked, kind: knownKind(asked) });
  // Setting state during render makes React start over before the view sees the outdated kind. A
  // changed link wins over the chosen tab: 'matches' opens that list, an unknown name opens
  // 'following', and a link without a kind keeps the open tab.
  if (held.asked !== asked) setHeld({ asked, kind: asked ? knownKind(asked) : held.kind });

  return (
    <Shell
      settingsBackground
      testID="social-relationships"
      title={t('我的关系', 'ຄວາມສຳພັນ')}
      onBack={goBack}
      scroll={account === null}
    >
      <RelationshipsView
        key={account}
        kind={held.kind}
        onChangeKind={(kind) => setHeld({ asked, kind })}
      />
    </Shell>
  );
}
