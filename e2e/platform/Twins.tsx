// Each browser twin behind a button or a gesture. What they answer is written into one list.
import { PlusJakartaSans_700Bold } from '@expo-google-fonts/plus-jakarta-sans/700Bold';
import { useRef, useState } from 'react';
import { FlatList, Image, Text, View } from 'react-native';
import { preview } from '../../scripts/previews/preview';
import { files } from '../../src/platform/files';
import { HtmlView, type HtmlViewHandle } from '../../src/platform/HtmlView';
import { manipulateImage } from '../../src/platform/imageManipulator';
import { pickImages, requestPickerPermission } from '../../src/platform/imagePicker';
import { foregroundLocation, reverseGeocodePosition } from '../../src/platform/location';
import { MapView } from '../../src/platform/map/MapView';
import type { Coordinates, MapHandle } from '../../src/platform/map/mapTypes';
import { VIENTIANE } from '../../src/platform/sampleTowns';
import { useFonts } from '../../src/platform/useFonts';
import { AppText } from '../../src/ui';
import { QrCode } from '../../src/ui/qr/QrCode';

const PAGE = `<!doctype html><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; script-src 'unsafe-inline'">
<script>
window.double = (number) => ReactNativeWebView.postMessage(number * 2);

</script>`;

const FONTS = { Display: PlusJakartaSans_700Bold };
const ROWS = Array.from({ length: 60 }, (_, index) => `第 ${index} 行`);
const REGION = { ...VIENTIANE, latitudeDelta: 0.02, longitudeDelta: 0.02 };
const place = ({ latitude, longitude }: Coordinates) =>
  `${latitude.toFixed(3)} ${longitude.toFixed(3)}`;

function Twins() {
  const [said, setSaid] = useState<string[]>([]);
  const [picture, setPicture] = useState<string>();
  const say = (text: string) => setSaid((before) => [...before, text]);
  const page = useRef<HtmlViewHandle>(null);
  const map = useRef<MapHandle>(null);
  const list = useRef<FlatList<string>>(null);
  const font = useFonts(FONTS);

  const actions = {
    async pick() {
      if (!(await requestPickerPermission('library')).granted) return say('refused');
      const [picked] = (await pickImages('library', { quality: 0.9, cropAspect: [2, 1] })) ?? [];
      if (!picked) return say('cancelled');
      const crop = { originX: 0, originY: 0, width: 40, height: 60 };
      const edited = await manipulateImage(picked.uri, [{ rotate: 90 }, { crop }]);
      setPicture(files.viewable(edited.uri));
      say(`picked ${picked.width}x${picked.height}, edited ${edited.width}x${edited.height}`);
    },
    async locate() {
      const fix = await foregroundLocation()?.capture('one', 5000, 60_000, 60_000, false);
      say(`in ${fix && (await reverseGeocodePosition(fix))[0]?.city}`);
    },
    ask: async () => page.current?.inject('window.double(21);true;'),
    jump: async () => list.current?.scrollToOffset({ offset: 200, animated: false }),
    home: async () => map.current?.animateToRegion(REGION, 100),
  };

  return (
    <View>
      <View style={{ flexDirection: 'row', gap: 16 }}>
        {Object.entries(actions).map(([name, run]) => (
          <AppText
            key={name}
            role="button"
            onPress={() => run().catch((error: Error) => say(error.message))}
          >
            {name}
          </AppText>
        ))}
        <AppText onPress={() => say('tapped')} onLongPress={() => say('held')}>
          ກົດຄ້າງ
        </AppText>
      </View>
      <MapView
        ref={map}
        testID="map"
        style={{ height: 300 }}
        initialRegion={REGION}
        markers={[
          { id: 'a', coordinate: VIENTIANE, title: 'marker', onPress: () => say('marker') },
        ]}
        onRegionChangeComplete={(region) => say(`centre ${place(region)}`)}
        onPress={(point, name) => say(name ?? `point ${place(point)}`)}
      />
      <View style={{ flexDirection: 'row', height: 144 }}>
        <QrCode
          testID="qr"
          value="ສະບາຍດີ 你好 123456"
          size={144}
          color="black"
          backgroundColor="white"
        />
        <FlatList
          ref={list}
          testID="list"
          data={ROWS}
          renderItem={({ item }) => <AppText>{item}</AppText>}
          onScrollBeginDrag={() => say('drag')}
          onScrollEndDrag={() => say('release')}
          onMomentumScrollEnd={() => say('rest')}
        />
        {picture && (
          <Image testID="picture" source={{ uri: picture }} style={{ width: 40, height: 60 }} />
        )}
      </View>
      {(['400', '500', '600', '700', '900'] as const).map((fontWeight) => (
        <AppText key={fontWeight} testID={fontWeight} style={{ fontWeight }}>
          你好 nǐ hǎo 昊 龘 ສະບາຍດີ ₭ ★ 😀 ❤️ 👍🏽 🇱🇦
        </AppText>
      ))}
      {font === 'loaded' && (
        <Text testID="display" style={{ fontFamily: 'Display' }}>
          Display 你好 ລາວ
        </Text>
      )}
      <HtmlView
        ref={page}
        html={PAGE}
        onMessage={(text) => say(`page ${text}`)}
        onFailure={() => say('failed')}
      />
      <AppText testID="said">{said.join('; ')}</AppText>
    </View>
  );
}

export default preview(Twins);
