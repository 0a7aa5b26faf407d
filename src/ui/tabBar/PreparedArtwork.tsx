import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { nativeViewTag } from '../../platform/viewTag';
import { usePreparedTabPresentation } from './preparedContexts';

interface PreparedArtworkProps {
  /** The tab's route name. */
  tab: string;
  selected: boolean;
  enabled: boolean;
  /** Draws the tab as selected or not. */
  children: (selected: boolean) => ReactNode;
}

/**
 * A tab's picture. For a prepared presentation both looks are there at all times, so that the
 * native side can swap them together with the scenes.
 */
export function PreparedArtwork({ tab, selected, enabled, children }: PreparedArtworkProps) {
  const provided = usePreparedTabPresentation();
  const presentation = enabled ? provided : null;
  const selectedLayer = useRef<View>(null);
  const restingLayer = useRef<View>(null);

  useLayoutEffect(
    () =>
      presentation?.registerArtwork(tab, (active) => {
        const selectedTag = nativeViewTag(selectedLayer.current);
        const restingTag = nativeViewTag(restingLayer.current);
        if (selectedTag === null || restingTag === null) return [];
        return [
          [selectedTag, active ? 1 : 0],
          [restingTag, active ? 0 : 1],
        ];
      }),
    [presentation, tab],
  );

  if (!presentation) return children(selected);
  return (
    <View aria-hidden style={styles.artwork}>
      <View ref={restingLayer} collapsable={false} style={[styles.layer, selected && styles.off]}>
        {children(false)}
      </View>
      <View
        ref={selectedLayer}
        collapsable={false}
        style={[styles.layer, styles.over, !selected && styles.off]}
      >
        {children(true)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  artwork: { width: '100%', alignItems: 'center', pointerEvents: 'none' },
  layer: { width: '100%', alignItems: 'center', opacity: 1 },
  over: StyleSheet.absoluteFill,
  off: { opacity: 0 },
});
