import { useState } from 'react';
import { View } from 'react-native';
import { textsFor } from '../../../core/i18n/useText';
import { AppButton } from '../../../ui/button/AppButton';
import type { GamePair } from '../../api/questionRecords';
import { GameAudioControls } from '../../audio/GameAudioControls';
import { useGameAudioController } from '../../audio/useGameAudio';
import { layout } from '../../kit/look';
import { Hint } from '../notes';
import { CheckAction } from '../QuestionAction';
import type { QuestionViewProps } from '../questionViews';

/** All pairs are made here, may be changed, and leave as one answer. */
export function AssessmentPairs({
  question,
  locale,
  disabled,
  audioDisabled,
  onAnswer,
}: QuestionViewProps) {
  const [left, right] = [question.left ?? [], question.right ?? []];
  const { text } = textsFor(locale);
  const controller = useGameAudioController();
  const [chosen, setChosen] = useState<string | null>(null);
  const [pairs, setPairs] = useState<GamePair[]>([]);
  const clips = question.kind === 'L02';
  const count = `${pairs.length}/${left.length}`;

  const partnerOf = (leftId: string | null) =>
    right.find(({ id }) => pairs.some((pair) => pair.leftId === leftId && pair.rightId === id));

  function pairWith(rightId: string) {
    if (chosen === null) return;
    const others = pairs.filter((pair) => pair.leftId !== chosen && pair.rightId !== rightId);
    setPairs([...others, { leftId: chosen, rightId }]);
    setChosen(null);
  }

  return (
    <>
      <Hint aria-live="polite">
        {text(`已选择 ${count} 组；提交前可以改选。`, `ເລືອກແລ້ວ ${count} ຄູ່`)}
      </Hint>
      <View testID="game-pairs-left" style={layout.stack}>
        {left.map(({ id, audio, ...item }, index) => (
          <View key={id} style={layout.tight}>
            {clips ? (
              <GameAudioControls
                {...{ id, audio, locale, controller }}
                label={`${text('音频', 'ສຽງ')} ${index + 1}`}
                selected={chosen === id}
                disabled={audioDisabled}
                onSelect={() => !disabled && setChosen(id)}
              />
            ) : (
              <AppButton
                variant="secondary"
                title={item.text ?? ''}
                selected={chosen === id}
                disabled={disabled}
                onPress={() => setChosen(id)}
              />
            )}
            <Hint>
              {text('所选：', 'ເລືອກ: ') + (partnerOf(id)?.text ?? text('尚未选择', 'ຍັງບໍ່ເລືອກ'))}
            </Hint>
          </View>
        ))}
      </View>
      <View testID="game-pairs-right" style={layout.tight}>
        <Hint>{text('先选左侧项目，再选择对应项', 'ເລືອກລາຍການ ແລ້ວເລືອກຄູ່')}</Hint>
        {right.map((item) => (
          <AppButton
            key={item.id}
            variant="secondary"
            title={item.text ?? ''}
            selected={partnerOf(chosen) === item}
            disabled={disabled || chosen === null || (clips && !controller.ready(chosen))}
            onPress={() => pairWith(item.id)}
          />
        ))}
      </View>
      <CheckAction
        input={[question.id, pairs]}
        locale={locale}
        title={text('提交整组答案', 'ສົ່ງຄຳຕອບທັງໝົດ')}
        disabled={disabled || left.length === 0 || pairs.length !== left.length}
        onPress={() => onAnswer({ type: 'pairs', pairs })}
      />
    </>
  );
}
