import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { ChatMessage } from '../api/records';
import { usePalettes } from '../conversation/usePalettes';

/** The translation into the interface language, else the first there is. */
export function selectedTranslation({ translations }: ChatMessage, lang: 'zh' | 'lo') {
  const worded = (translations ?? []).flatMap(({ text, ...way }) =>
    text ? [{ ...way, text }] : [],
  );
  return worded.find((one) => one.target_language === lang) ?? worded[0];
}

interface DerivedProps {
  readonly glyph: 'translate' | 'graphic_eq';
  readonly tag: string;
  /** It stands on an own bubble's colour. */
  readonly own: boolean;
  readonly children: ReactNode;
}

/** What a machine has made of a message, set off from the message itself. */
export function Derived({ glyph, tag, own, children }: DerivedProps) {
  const { chat } = usePalettes();
  const color = own ? chat.white : chat.primaryDark;
  const line = own ? chat.ownLine : chat.slate200;
  return (
    // The message's own button says it.
    <View aria-hidden style={[styles.block, { borderTopColor: line }]}>
      <View style={styles.tag}>
        <MaterialSymbol name={glyph} size={14} color={color} />
        <AppText variant="micro" isLao={hasLao(tag)} medium style={[styles.tagText, { color }]}>
          {tag}
        </AppText>
      </View>
      <View
        style={[
          styles.frame,
          { borderColor: line, backgroundColor: own ? chat.ownInset : chat.slate50 },
        ]}
      >
        {children}
      </View>
    </View>
  );
}

export function DerivedText({ own, children }: { own: boolean; children: string }) {
  const { chat } = usePalettes();
  return (
    <AppText
      variant="bodySmall"
      isLao={hasLao(children)}
      selectable
      style={{ color: own ? chat.white : chat.slate700 }}
    >
      {children}
    </AppText>
  );
}

const styles = StyleSheet.create({
  block: { marginTop: 8, paddingTop: 8, gap: 6, borderTopWidth: StyleSheet.hairlineWidth },
  tag: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  tagText: { flexShrink: 1 },
  frame: { gap: 6, padding: 8, borderRadius: 10, borderWidth: StyleSheet.hairlineWidth },
});
