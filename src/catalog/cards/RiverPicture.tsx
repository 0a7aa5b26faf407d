/*
 * Draws a river scene from vector shapes alone, with no image to load. Shapes are painted in the
 * order written, so depth comes from that order: sky, sun, two ranges of hills, water, then
 * reflections, temple and boat. Moving an element up or down changes what covers it.
 */
import { Circle, G, LinearGradient, Path, Rect, Stop, Svg } from 'react-native-svg';

/** Evening over the Mekong, 2.6 to 1; fills whatever it lies in. */
export function RiverPicture() {
  // The sky ends at y = 70, where the water begins. The hills reach down to 72 and 73, and the
  // water painted after them covers the excess, leaving no seam. The temple comes after the water,
  // so its base at 73 stays visible over the shoreline. With `slice` the drawing fills its box at
  // any ratio and crops what sticks out, evenly on both sides, instead of leaving empty strips.
  return (
    <Svg width="100%" height="100%" viewBox="0 0 260 100" preserveAspectRatio="xMidYMid slice">
      <LinearGradient id="river-sky" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor="#5B7FC4" />
        <Stop offset="0.55" stopColor="#F2B8A0" />
        <Stop offset="1" stopColor="#FFE3B0" />
      </LinearGradient>
      <LinearGradient id="river-water" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor="#F6C99A" />
        <Stop offset="1" stopColor="#5A7DB0" />
      </LinearGradient>
      <Rect width="260" height="70" fill="url(#river-sky)" />
      <Circle cx="176" cy="50" r="22" fill="#FFF1CF" opacity="0.35" />
      <Circle cx="176" cy="50" r="14" fill="#FFF1CF" />
      <Path d="M0 56 28 42 52 52 84 36 118 54 150 46 186 57 220 45 260 58V72H0Z" fill="#A99BC0" />
      <Path d="M0 64 40 55 78 63 120 58 168 64 214 57 260 64V73H0Z" fill="#6F7FA6" />
      <Rect y="70" width="260" height="30" fill="url(#river-water)" />
      <G fill="#FFF1CF" opacity="0.7">
        <Rect x="158" y="74" width="36" height="1.6" rx="0.8" />
        <Rect x="164" y="79" width="24" height="1.6" rx="0.8" />
        <Rect x="154" y="84" width="30" height="1.6" rx="0.8" />
        <Rect x="168" y="90" width="18" height="1.6" rx="0.8" />
      </G>
      {/* The temple: spire, three roofs one over the other, and its hall. */}
      <G fill="#37405F">
        <Path d="M46 18 47.4 32H44.6Z" />
        <Path d="M46 28C50 38 57 42 64 43H28C35 42 42 38 46 28Z" />
        <Path d="M46 36C52 46 62 51 72 52H20C30 51 40 46 46 36Z" />
        <Path d="M46 44C54 55 68 61 80 62H12C24 61 38 55 46 44Z" />
        <Path d="M24 61H68V73H24Z" />
      </G>
      <G fill="#FFD98A">
        <Path d="M43 73V66A3 3 0 0 1 49 66V73Z" />
        <Rect x="31" y="65" width="4" height="5" rx="1" />
        <Rect x="57" y="65" width="4" height="5" rx="1" />
      </G>
      {/* A long boat with two people who talk. */}
      <G fill="#37405F">
        <Path d="M100 81C112 86 134 86 148 80 145 88 138 90 124 90S104 88 100 81Z" />
        <Circle cx="118" cy="75" r="2.6" />
        <Path d="M113.600 84C113.600 76.500 122.400 76.500 122.400 84Z" />
        <Circle cx="131" cy="74.500" r="2.600" />
        <Path d="M126.600 84C126.600 76 135.400 76 135.400 84Z" />
      </G>
    </Svg>
  );
}
