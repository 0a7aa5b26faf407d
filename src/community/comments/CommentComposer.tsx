import type { Ref } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { Button } from '../../social/kit/Button';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { characterCount } from '../../ui/fields/textField';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { PostTextInput } from '../widgets/PostTextInput';
import { PostPillButton } from '../widgets/postButtons';
import { usePostPalette } from '../widgets/postComposerStyles';
import { type CommentDraft, MAX_COMMENT_LENGTH } from './commentDraft';

export type ComposerPhase = 'idle' | 'composing' | 'posted';

interface CommentComposerProps {
  readonly field: Ref<TextInput>;
  readonly draft: CommentDraft;
  readonly phase: ComposerPhase;
  readonly canInteract: boolean;
  /** The profile gate is open. */
  readonly gated: boolean;
  readonly sending: boolean;
  readonly readError: unknown;
  readonly sendError: unknown;
  readonly onDraftChange: (draft: CommentDraft) => void;
  readonly onEngage: () => void;
  readonly onGate: () => void;
  readonly onSend: () => void;
}

export function CommentComposer({
  field,
  draft,
  phase,
  canInteract,
  gated,
  sending,
  readError,
  sendError,
  onDraftChange,
  onEngage,
  onGate,
  onSend,
}: CommentComposerProps) {
  const { text: t, isLao } = useText();
  const { surface, outline, primary } = usePostPalette();
  const { content, reply } = draft;
  const count = characterCount(content);
  const isTooLong = count > MAX_COMMENT_LENGTH;
  const inUse = phase === 'composing' || content !== '';
  const label = t('写评论', 'ຂຽນຄຳເຫັນ');
  const placeholder = t('写评论…', 'ຂຽນຄຳເຫັນ…');
  const box = [styles.box, { backgroundColor: surface, borderColor: outline }];

  return (
    <View style={[styles.composer, { borderColor: outline }]}>
      {phase === 'posted' && (
        <Text role="alert" variant="bodySmall" style={{ color: primary }}>
          {t('评论已发布。', 'ເຜີຍແຜ່ຄຳເຫັນແລ້ວ.')}
        </Text>
      )}
      {reply && (
        <View style={styles.reply}>
          <Text variant="bodySmall" colorVariant="secondary" numberOfLines={1} style={styles.fill}>
            {`${t('回复', 'ຕອບ')} ${reply.name}`}
          </Text>
          <Button
            variant="ghost"
            size="small"
            fullWidth={false}
            title={t('取消回复', 'ຍົກເລີກຕອບ')}
            onPress={() => onDraftChange({ content, reply: null })}
          />
        </View>
      )}
      <ErrorNotice error={readError} />
      <ErrorNotice operation error={sendError} />
      <View style={styles.row}>
        {canInteract ? (
          <PostTextInput
            ref={field}
            testID="comment-input"
            accessibilityLabel={label}
            placeholder={placeholder}
            value={content}
            readOnly={sending || gated}
            showSoftInputOnFocus={!gated}
            fontSize={isLao ? 16 : 14}
            lineHeight={isLao ? 26 : 20}
            onFocus={onEngage}
            onChangeText={(typed) => {
              if (gated) return;
              onDraftChange({ content: typed, reply });
              onEngage();
            }}
            style={[box, { paddingVertical: isLao ? 10 : 13 }]}
          />
        ) : (
          <AppPressable
            role="button"
            testID="comment-input"
            aria-label={label}
            disabled={gated}
            onPress={onGate}
            style={box}
          >
            <Text numberOfLines={2} colorVariant={content ? 'primary' : 'secondary'}>
              {content || placeholder}
            </Text>
          </AppPressable>
        )}
        {inUse && (
          <PostPillButton
            title={t('发送', 'ສົ່ງ')}
            label={t('发送评论', 'ສົ່ງຄຳເຫັນ')}
            disabled={!canInteract || content.trim() === '' || isTooLong}
            busy={sending}
            onPress={onSend}
          />
        )}
      </View>
      {inUse && (
        <Text
          variant="caption"
          colorVariant={isTooLong ? 'error' : 'secondary'}
          style={styles.counter}
        >
          {`${count}/${MAX_COMMENT_LENGTH}`}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  composer: {
    gap: 4,
    paddingHorizontal: 16,
    paddingTop: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  fill: { flex: 1 },
  reply: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  box: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    maxHeight: 120,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 24,
  },
  counter: { alignSelf: 'flex-end' },
});
