import CircleCheck from 'lucide-react-native/icons/circle-check';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { AppText, normalizeLaoText } from '../../ui';
import type { Prompt } from '../api/readingRecords';
import { Copy } from '../frame/controls';
import { Meter } from '../frame/Meter';
import { useView } from '../frame/useView';
import { roundStyles } from './roundStyles';

const VARIANTS = { lo_letter: 'laoHero', lo_word: 'laoDisplay', lo_sentence: 'laoTitle' } as const;

export function ProgressRow({
  label,
  value,
  total,
}: {
  label?: string;
  value: number;
  total: number;
}) {
  const { palette } = useView();
  const counter = `${label ? `${label} ` : ''}${value} / ${total}`;
  return (
    <View style={roundStyles.progressRow}>
      <View style={[roundStyles.progressPill, { backgroundColor: palette.mutedSurface }]}>
        <CircleCheck size={14} color={value > 0 ? palette.primary : palette.muted} />
        <AppText
          isNum
          aria-live="polite"
          style={[roundStyles.progressText, { color: palette.secondary }]}
        >
          {counter}
        </AppText>
      </View>
      <Meter
        value={value}
        total={total}
        label={counter}
        track={roundStyles.progressTrack}
        fill={roundStyles.progressFill}
      />
    </View>
  );
}

interface PromptCardProps {
  prompt: Prompt;
  progress: ReactNode;
  /** One large size for letters, words and sentences alike. */
  large?: boolean;
  repeated?: boolean;
}

export function PromptCard({ prompt, progress, large = false, repeated = false }: PromptCardProps) {
  const { colors, palette } = useView();
  const { text } = useText();
  const { content_type: type, display_text, display_form, context } = prompt;
  return (
    <View
      style={[
        roundStyles.promptCard,
        { backgroundColor: colors.surface, borderColor: palette.outline },
      ]}
    >
      {progress}
      <View style={roundStyles.promptCentre}>
        {repeated && (
          <View style={[roundStyles.repeatBadge, { backgroundColor: palette.letterSurface }]}>
            <RotateCcw size={13} color={palette.letterIcon} />
            <Copy variant="caption" bold color={palette.letterIcon}>
              {text('再次认读', 'ຝຶກຊ້ຳອີກ')}
            </Copy>
          </View>
        )}
        <AppText
          testID="reading-prompt"
          isLao
          center
          variant={VARIANTS[type]}
          style={[large ? roundStyles.promptText : roundStyles.promptWide, { color: palette.ink }]}
        >
          {normalizeLaoText(display_text)}
        </AppText>
        {display_form && display_form !== display_text ? (
          <View style={[roundStyles.formBadge, { backgroundColor: palette.mutedSurface }]}>
            <Copy color={palette.secondary} style={roundStyles.formCaption}>
              {text('附着形式: ', 'ຮູບແບບຂຽນ: ')}
            </Copy>
            <AppText bold style={roundStyles.formText}>
              {normalizeLaoText(display_form)}
            </AppText>
          </View>
        ) : null}
        {context ? (
          <AppText center colorVariant="secondary">
            {context}
          </AppText>
        ) : null}
      </View>
    </View>
  );
}
