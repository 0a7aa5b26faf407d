/*
 * Renders four groups of example list rows: text levels and heights, leading pictures, interactive
 * kinds, and states such as disabled, loading, failed and deleted. Navigation rows send their own
 * title up through openDetail, so the caller decides what a detail looks like. Choices, the
 * counter and the deletion are kept in local useState and start afresh when a sample is mounted
 * again. The shared settings and the undo offer arrive as props instead, because their state
 * belongs to the caller.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LIST_TOKENS } from '../../design/tokens';
import { PictureView } from '../../platform/PictureView';
import { AppList, AppListItem, AppListSection, AvatarCircle } from '../../ui';
import type { useUndoOffer } from '../common/useUndoOffer';
import { SettingsSection, type SettingsSectionProps } from './SettingsSection';

/**
 * Takes no props and keeps no state: none of these rows has an onPress or a kind. The row heights
 * named in the titles are plain text, so a change to the real row sizes has to be repeated in
 * these strings by hand.
 */
export function RowsSample() {
  const { text } = useText();
  return (
    <AppListSection title={text('内容层级与最小高度', 'ລະດັບເນື້ອຫາ')}>
      <AppList>
        <AppListItem title={text('单行列表项 · 56dp', 'ແຖວໜຶ່ງ · 56dp')} />
        <AppListItem
          title={text('双行列表项 · 72dp', 'ສອງແຖວ · 72dp')}
          description={text('辅助说明自然换行，不裁切内容。', 'ຂໍ້ຄວາມເພີ່ມເຕີມ')}
        />
        <AppListItem
          title={text('三行列表项 · 88dp', 'ສາມແຖວ · 88dp')}
          description={text('第二层辅助信息', 'ຂໍ້ມູນເພີ່ມເຕີມ')}
          detail={text('第三层信息；大字可继续撑高', 'ແຖວທີສາມ')}
        />
        <AppListItem compact title={text('紧凑简单列表项 · 48dp', 'ແຖວກະທັດຮັດ · 48dp')} />
      </AppList>
    </AppListSection>
  );
}

/**
 * Puts an icon, an avatar, a picture and no leading element in one AppList, so that title
 * alignment can be compared between neighbouring rows. The last row has no onPress and opens
 * nothing.
 */
export function LeadingSample({ openDetail }: { openDetail: (title: string) => void }) {
  const { text } = useText();
  // Resolved once and used both as the row title and as the openDetail argument, so the detail
  // carries exactly the wording that was tapped. The next two names work the same way but are
  // single strings, identical in both languages.
  const history = text('学习记录', 'ປະຫວັດການຮຽນ');
  const friend = 'ດາວ · Dao';
  const file = 'Quorvelin.png';
  return (
    <AppListSection title={text('识别内容与对齐', 'ການຮັບຮູ້ ແລະ ຈັດແນວ')}>
      <AppList>
        <AppListItem
          kind="navigation"
          icon="menu_book"
          title={history}
          onPress={() => openDetail(history)}
        />
        <AppListItem
          kind="navigation"
          leading={<AvatarCircle size={LIST_TOKENS.avatar} fallbackGlyph="D" />}
          title={friend}
          onPress={() => openDetail(friend)}
        />
        <AppListItem
          kind="navigation"
          leading={
            <PictureView
              source={require('../../../assets/startup-logo.png')}
              style={styles.thumbnail}
            />
          }
          title={file}
          description={text('图片文件 · 本地示例', 'ໄຟລ໌ຮູບ · ຕົວຢ່າງ')}
          onPress={() => openDetail(file)}
        />
        <AppListItem title={text('没有图标也保持标题对齐', 'ຫົວຂໍ້ຢູ່ໃນແນວດຽວກັນ')} />
      </AppList>
    </AppListSection>
  );
}

/**
 * Passes settings and openDetail straight on to SettingsSection and keeps the state of the
 * remaining rows itself. Each check or radio row compares one shared value with its own constant,
 * so two rows of a pair can't be selected together.
 */
export function InteractionsSample({ settings, openDetail }: SettingsSectionProps) {
  const { text } = useText();
  // Separate from settings.language: picking a language here moves the check mark between these
  // two rows and leaves the language row in SettingsSection as it was.
  const [language, setLanguage] = useState<'zh' | 'lo'>('zh');
  const [visibility, setVisibility] = useState<'public' | 'friends'>('public');
  // A lone boolean, as this row switches on and off by itself. The handler flips the previous
  // value, whereas the paired rows above set a fixed one, so tapping a selected radio row again
  // changes nothing.
  const [withAudio, setWithAudio] = useState(false);
  // Counts taps from 0 and is put into both wordings; after two taps the Chinese value reads "已执行
  // 2 次". The updater form adds to the latest count even when several taps arrive before a render.
  const [actions, setActions] = useState(0);
  return (
    <>
      <SettingsSection settings={settings} openDetail={openDetail} />
      <AppListSection title={text('选择控件', 'ຕົວເລືອກ')}>
        <AppList>
          <AppListItem
            kind="check"
            title="中文"
            selected={language === 'zh'}
            testID="list-check-zh"
            onPress={() => setLanguage('zh')}
          />
          <AppListItem
            kind="check"
            title="ພາສາລາວ"
            selected={language === 'lo'}
            testID="list-check-lo"
            onPress={() => setLanguage('lo')}
          />
          <AppListItem
            kind="radio"
            title={text('单选表单 · 公开', 'ແບບຟອມ · ສາທາລະນະ')}
            selected={visibility === 'public'}
            onPress={() => setVisibility('public')}
          />
          <AppListItem
            kind="radio"
            title={text('单选表单 · 好友', 'ແບບຟອມ · ໝູ່')}
            selected={visibility === 'friends'}
            onPress={() => setVisibility('friends')}
          />
          <AppListItem
            kind="checkbox"
            title={text('多选 · 包含音频', 'ເລືອກຫຼາຍ · ມີສຽງ')}
            selected={withAudio}
            testID="list-checkbox"
            onPress={() => setWithAudio((before) => !before)}
          />
        </AppList>
      </AppListSection>
      <AppListSection title={text('操作型 · 本地计数', 'ການດຳເນີນການ · ຈຳນວນຄັ້ງ')}>
        <AppList>
          <AppListItem
            kind="action"
            title={text('执行示例操作', 'ດຳເນີນການຕົວຢ່າງ')}
            value={text(`已执行 ${actions} 次`, `ດຳເນີນການ ${actions} ຄັ້ງ`)}
            testID="list-action"
            onPress={() => setActions((before) => before + 1)}
          />
        </AppList>
      </AppListSection>
    </>
  );
}

interface StatesSampleProps {
  /**
   * Typed from the hook's own return value, so a change to the signature of offer shows up here as
   * a type error.
   */
  offerUndo: ReturnType<typeof useUndoOffer>['offer'];
}

export function StatesSample({ offerUndo }: StatesSampleProps) {
  const { text } = useText();
  // Hides the delete row while true. Nothing is stored elsewhere, so the row is back after a
  // remount.
  const [deleted, setDeleted] = useState(false);
  // Hides the row first, then offers the way back. The callback given to offerUndo only sets the
  // flag to false again; it holds no copy of the row, since the row is drawn from constants. It
  // can run long after this render because a state setter stays the same between renders.
  const remove = () => {
    setDeleted(true);
    offerUndo(text('示例记录已删除', 'ລຶບລາຍການຕົວຢ່າງແລ້ວ'), () => setDeleted(false));
  };
  return (
    <AppListSection title={text('状态与长文字', 'ສະຖານະ ແລະ ຂໍ້ຄວາມຍາວ')}>
      <AppList>
        <AppListItem
          disabled
          kind="switch"
          title={text('此项暂不可用', 'ຍັງໃຊ້ບໍ່ໄດ້')}
          description={text('需要完成前置设置', 'ຕ້ອງຕັ້ງຄ່າກ່ອນ')}
          onPress={() => {}}
        />
        <AppListItem
          loading
          kind="action"
          title={text('正在保存', 'ກຳລັງບັນທຶກ')}
          onPress={() => {}}
        />
        <AppListItem
          title={text('保存失败', 'ບັນທຶກບໍ່ສຳເລັດ')}
          error={text('示例：内容未保存，请检查输入。', 'ຕົວຢ່າງ: ກະລຸນາກວດຂໍ້ມູນ')}
        />
        <AppListItem
          title="中文、ພາສາລາວ and English 混排长标题保持完整，不通过缩小字号或裁切解决溢出"
          description="ສະບາຍດີ · 欢迎学习 · Welcome to Quorvelin"
          value="一个需要完整阅读的较长当前值 / A long readable value"
          testID="list-long"
        />
        {!deleted && (
          <AppListItem
            destructive
            kind="action"
            title={text('删除示例记录', 'ລຶບລາຍການຕົວຢ່າງ')}
            testID="list-delete"
            onPress={remove}
          />
        )}
      </AppList>
    </AppListSection>
  );
}

/**
 * Uses the same token for width and height as AvatarCircle gets for its size, so picture rows and
 * avatar rows reserve an equally wide leading area.
 */
const styles = StyleSheet.create({
  thumbnail: { width: LIST_TOKENS.avatar, height: LIST_TOKENS.avatar, borderRadius: 4 },
});
