// The page's camera and a decoder in plain script. The browser asks its own question when the
// camera starts; a no to that one is a camera that failed.
import { decodeQR } from 'qr/decode.js';
import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { trialPermission } from './permission';
import type { QrCamera, QrViewfinderProps } from './qrCameraTypes';
import { trialSwitch } from './trialSwitches';

/**
 * Five looks a second.
 */
const LOOK_EVERY_MS = 200;
/** Larger frames read no better and hold the page up. */
const LONGEST_SIDE = 640;

function codeIn(video: HTMLVideoElement, canvas: HTMLCanvasElement): string | null {
  const context = canvas.getContext('2d', { willReadFrequently: true });
  // Before the video has its first frame there is nothing to draw.
  if (!context || video.readyState < video.HAVE_CURRENT_DATA) return null;
  // Shrinks but never enlarges: 1280 by 720 gets the scale 0.5 and is read at 640 by 360, while
  // 320 by 240 stays as it is.
  const scale = Math.min(1, LONGEST_SIDE / Math.max(video.videoWidth, video.videoHeight));
  canvas.width = Math.round(video.videoWidth * scale);
  canvas.height = Math.round(video.videoHeight * scale);
  context.drawImage(video, 0, 0, canvas.width, canvas.height);
  try {
    return decodeQR(context.getImageData(0, 0, canvas.width, canvas.height));
  } catch {
    // That is how the decoder says that the frame holds no code.
    return null;
  }
}

function stopStream(stream: MediaStream | undefined): void {
  for (const track of stream?.getTracks() ?? []) track.stop();
}

function Viewfinder({ onScan, onFailure, ...view }: QrViewfinderProps) {
  const videoRef = useRef<HTMLVideoElement>(null);
  // The effect runs once per mounting. Effect events let it call the newest handlers without
  // starting the camera anew when they change.
  const scanned = useEffectEvent(onScan);
  const failed = useEffectEvent(onFailure);

  useEffect(() => {
    const video = videoRef.current;
    if (!video) return;
    const canvas = document.createElement('canvas');
    let stream: MediaStream | undefined;
    let closed = false;
    // Closing the view can itself make `play` reject, so failures after that are not reported.
    const fail = () => {
      if (!closed) failed();
    };
    const start = async () => {
      stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
      // The view may have gone while the browser was still asking. The cleanup had no stream to
      // stop then, so it is stopped here.
      if (closed) return stopStream(stream);
      // A track fires 'ended' when the camera is taken away, but not when the page calls `stop` on
      // it.
      for (const track of stream.getTracks()) track.addEventListener('ended', fail);
      video.srcObject = stream;
      await video.play();
    };
    start().catch(fail);
    // Starts without waiting for the camera; until a frame is there, `codeIn` gives null. A code
    // that stays in view is reported at each look.
    const timer = setInterval(() => {
      const text = codeIn(video, canvas);
      if (text !== null) scanned(text);
    }, LOOK_EVERY_MS);
    return () => {
      // Set before the stream is stopped, so that a `start` still under way sees it and `fail`
      // stays silent.
      closed = true;
      clearInterval(timer);
      stopStream(stream);
    };
  }, []);

  return (
    <View {...view}>
      <video ref={videoRef} muted playsInline style={FILL} />
    </View>
  );
}

/**
 * Stands below its use, which works because it is read only when the component is drawn.
 */
const FILL = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;

export async function loadQrCamera(): Promise<QrCamera> {
  // Answers from the trial switch alone. Requesting gives the same answer and does not start the
  // camera.
  const permission = async () => trialPermission(trialSwitch('camera'));
  return { permission, requestPermission: permission, Viewfinder };
}
