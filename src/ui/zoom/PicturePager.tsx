import { type ReactElement, type RefObject, useRef, useState } from 'react';
import { FlatList, useWindowDimensions } from 'react-native';
import { clamp } from './zoomGeometry';

interface Pager {
  readonly width: number;
  /** The page in view. */
  readonly index: number;
  readonly list: RefObject<FlatList | null>;
  readonly rested: (index: number) => void;
  /** Goes there with a movement. */
  readonly turnTo: (index: number) => void;
}

export function usePicturePager(count: number, first: number): Pager {
  const { width } = useWindowDimensions();
  const list = useRef<FlatList>(null);
  const [chosen, setChosen] = useState(first);
  return {
    width,
    index: clamp(chosen, 0, count - 1),
    list,
    rested: setChosen,
    turnTo(index) {
      setChosen(index);
      list.current?.scrollToOffset({ offset: index * width, animated: true });
    },
  };
}

interface PicturePagerProps<Picture> {
  readonly pager: Pager;
  readonly pictures: readonly Picture[];
  readonly keyOf: (picture: Picture) => string;
  /** One page, as wide as the window. */
  readonly draw: (picture: Picture, index: number) => ReactElement;
}

/** Pictures at full size, one to a page. */
export function PicturePager<Picture>(props: PicturePagerProps<Picture>) {
  // Pages of another width begin at another place.
  return <Pages key={props.pager.width} {...props} />;
}

function Pages<Picture>({ pager, pictures, keyOf, draw }: PicturePagerProps<Picture>) {
  const { width, index, list, rested } = pager;
  // A list that is told the current page jumps there.
  const [start] = useState(index);
  return (
    <FlatList
      ref={list}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      data={pictures}
      keyExtractor={keyOf}
      initialScrollIndex={start}
      initialNumToRender={1}
      windowSize={3}
      getItemLayout={(_, at) => ({ index: at, length: width, offset: at * width })}
      onMomentumScrollEnd={({ nativeEvent }) =>
        rested(Math.round(nativeEvent.contentOffset.x / width))
      }
      renderItem={({ item, index: at }) => draw(item, at)}
      contentContainerStyle={{ alignItems: 'center' }}
    />
  );
}
