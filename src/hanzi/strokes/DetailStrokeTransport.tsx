import { type Ref, useImperativeHandle, useRef } from 'react';
import type { HtmlViewHandle } from '../../platform/HtmlView';
import {
  commandScript,
  parseStrokeEvent,
  STAGE_SIZE,
  type StrokeCommand,
  type StrokeEvent,
} from './detailStrokeHtml';
import { StrokePageHost } from './StrokePageHost';

export interface DetailStrokeHandle {
  command(command: StrokeCommand): void;
}

interface DetailStrokeTransportProps {
  readonly ref: Ref<DetailStrokeHandle>;
  readonly html: string;
  readonly label: string;
  readonly onEvent: (event: StrokeEvent) => void;
}

function eventOf(message: string): StrokeEvent | null {
  try {
    return parseStrokeEvent(JSON.parse(message));
  } catch {
    return null;
  }
}

export function DetailStrokeTransport({ ref, html, label, onEvent }: DetailStrokeTransportProps) {
  const page = useRef<HtmlViewHandle>(null);
  useImperativeHandle(
    ref,
    () => ({ command: (command) => page.current?.inject(commandScript(command)) }),
    [],
  );
  return (
    <StrokePageHost
      ref={page}
      html={html}
      size={STAGE_SIZE}
      pauseScript={commandScript({ type: 'pause' })}
      accessibilityLabel={label}
      testID="hanzi-detail-stroke-webview"
      onMessage={(message) => {
        const event = eventOf(message);
        if (event) onEvent(event);
      }}
      onFailure={() => onEvent({ state: 'error', stroke: 0 })}
    />
  );
}
