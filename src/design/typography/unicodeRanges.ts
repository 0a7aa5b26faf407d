// Unicode 17.0, written out because the script engines of older phones know older data or none.

/** Latin letters and numbers of every script, without those that count as Lao or Chinese. */
export const LATIN_AND_NUMBERS =
  '30-39 41-5a 61-7a aa b2-b3 b9-ba bc-be c0-d6 d8-f6 f8-2b8 2e0-2e4 660-669 6f0-6f9 7c0-7c9 ' +
  '966-96f 9e6-9ef 9f4-9f9 a66-a6f ae6-aef b66-b6f b72-b77 be6-bf2 c66-c6f c78-c7e ce6-cef ' +
  'd58-d5e d66-d78 de6-def e50-e59 f20-f33 1040-1049 1090-1099 1369-137c 16ee-16f0 17e0-17e9 ' +
  '17f0-17f9 1810-1819 1946-194f 19d0-19da 1a80-1a89 1a90-1a99 1b50-1b59 1bb0-1bb9 1c40-1c49 ' +
  '1c50-1c59 1d00-1d25 1d2c-1d5c 1d62-1d65 1d6b-1d77 1d79-1dbe 1e00-1eff 2070-2071 2074-2079 ' +
  '207f-2089 2090-209c 212a-212b 2132 214e 2150-2189 2460-249b 24ea-24ff 2776-2793 2c60-2c7f ' +
  '2cfd 3192-3195 3220-3229 3248-324f 3251-325f 3280-3289 32b1-32bf a620-a629 a6e6-a6ef ' +
  'a722-a787 a78b-a7dc a7f1-a7ff a830-a835 a8d0-a8d9 a900-a909 a9d0-a9d9 a9f0-a9f9 aa50-aa59 ' +
  'ab30-ab5a ab5c-ab64 ab66-ab69 abf0-abf9 fb00-fb06 10107-10133 10140-10178 1018a-1018b ' +
  '102e1-102fb 10320-10323 10341 1034a 103d1-103d5 104a0-104a9 10780-10785 10787-107b0 ' +
  '107b2-107ba 10858-1085f 10879-1087f 108a7-108af 108fb-108ff 10916-1091b 109bc-109bd ' +
  '109c0-109cf 109d2-109ff 10a40-10a48 10a7d-10a7e 10a9d-10a9f 10aeb-10aef 10b58-10b5f ' +
  '10b78-10b7f 10ba9-10baf 10cfa-10cff 10d30-10d39 10d40-10d49 10e60-10e7e 10f1d-10f26 ' +
  '10f51-10f54 10fc5-10fcb 11052-1106f 110f0-110f9 11136-1113f 111d0-111d9 111e1-111f4 ' +
  '112f0-112f9 11450-11459 114d0-114d9 11650-11659 116c0-116c9 116d0-116e3 11730-1173b ' +
  '118e0-118f2 11950-11959 11bf0-11bf9 11c50-11c6c 11d50-11d59 11da0-11da9 11de0-11de9 ' +
  '11f50-11f59 11fc0-11fd4 12400-1246e 16130-16139 16a60-16a69 16ac0-16ac9 16b50-16b59 ' +
  '16b5b-16b61 16d70-16d79 16e80-16e96 1ccf0-1ccf9 1d2c0-1d2d3 1d2e0-1d2f3 1d360-1d378 ' +
  '1d7ce-1d7ff 1df00-1df1e 1df25-1df2a 1e140-1e149 1e2f0-1e2f9 1e4f0-1e4f9 1e5f1-1e5fa ' +
  '1e8c7-1e8cf 1e950-1e959 1ec71-1ecab 1ecad-1ecaf 1ecb1-1ecb4 1ed01-1ed2d 1ed2f-1ed3d ' +
  '1f100-1f10c 1fbf0-1fbf9';

/** Pictographs that are emoji, and the places kept free for new ones. */
export const EMOJI =
  'a9 ae 203c 2049 2122 2139 2194-2199 21a9-21aa 231a-231b 2328 23cf 23e9-23f3 23f8-23fa 24c2 ' +
  '25aa-25ab 25b6 25c0 25fb-25fe 2600-2604 260e 2611 2614-2615 2618 261d 2620 2622-2623 2626 ' +
  '262a 262e-262f 2638-263a 2640 2642 2648-2653 265f-2660 2663 2665-2666 2668 267b 267e-267f ' +
  '2692-2697 2699 269b-269c 26a0-26a1 26a7 26aa-26ab 26b0-26b1 26bd-26be 26c4-26c5 26c8 ' +
  '26ce-26cf 26d1 26d3-26d4 26e9-26ea 26f0-26f5 26f7-26fa 26fd 2702 2705 2708-270d 270f 2712 ' +
  '2714 2716 271d 2721 2728 2733-2734 2744 2747 274c 274e 2753-2755 2757 2763-2764 2795-2797 ' +
  '27a1 27b0 27bf 2934-2935 2b05-2b07 2b1b-2b1c 2b50 2b55 3030 303d 3297 3299 1f004 1f02c-1f02f ' +
  '1f094-1f09f 1f0af-1f0b0 1f0c0 1f0cf-1f0d0 1f0f6-1f0ff 1f170-1f171 1f17e-1f17f 1f18e ' +
  '1f191-1f19a 1f1ae-1f1e5 1f201-1f20f 1f21a 1f22f 1f232-1f23a 1f23c-1f23f 1f249-1f25f ' +
  '1f266-1f321 1f324-1f393 1f396-1f397 1f399-1f39b 1f39e-1f3f0 1f3f3-1f3f5 1f3f7-1f3fa ' +
  '1f400-1f4fd 1f4ff-1f53d 1f549-1f54e 1f550-1f567 1f56f-1f570 1f573-1f57a 1f587 1f58a-1f58d ' +
  '1f590 1f595-1f596 1f5a4-1f5a5 1f5a8 1f5b1-1f5b2 1f5bc 1f5c2-1f5c4 1f5d1-1f5d3 1f5dc-1f5de ' +
  '1f5e1 1f5e3 1f5e8 1f5ef 1f5f3 1f5fa-1f64f 1f680-1f6c5 1f6cb-1f6d2 1f6d5-1f6e5 1f6e9 ' +
  '1f6eb-1f6f0 1f6f3-1f6ff 1f7da-1f7ff 1f80c-1f80f 1f848-1f84f 1f85a-1f85f 1f888-1f88f ' +
  '1f8ae-1f8af 1f8bc-1f8bf 1f8c2-1f8cf 1f8d9-1f8ff 1f90c-1f93a 1f93c-1f945 1f947-1f9ff ' +
  '1fa58-1fa5f 1fa6e-1faff 1fc00-1fffd';

/** A test for the code points of such a list; the list is read on first use. */
export function codePointTest(list: string): (codePoint: number) => boolean {
  // Each test keeps its own parsed list for as long as it lives. Make a test once and reuse it, as
  // textPieces does for emoji; a new one for each character would parse the whole list again.
  let bounds: number[] | undefined;
  return (codePoint) => {
    // Ranges must be in ascending order, must not overlap and must be parted by exactly one space.
    // The space at the end of each joined piece of the list matters too, or two ranges would run
    // together.
    bounds ??= list.split(' ').flatMap((range) => {
      // A single code point such as a9 has no dash, so it is its own last one.
      const [first = '', last = first] = range.split('-');
      // The end is stored as the first code point past the range, so a9 becomes the bounds a9 and
      // aa. Two ranges that touch give the same bound twice, which leaves odd and even as they
      // were.
      return [Number.parseInt(first, 16), Number.parseInt(last, 16) + 1];
    });
    // The number of bounds at or below the code point is odd inside a range.
    let low = 0;
    // Bounds before low are known to be at or below the code point, and those from high onwards
    // above it. The search narrows the gap until low is the count.
    let high = bounds.length;
    while (low < high) {
      const middle = (low + high) >> 1;
      // An equal bound counts as passed, so a range includes its first code point. The middle is
      // always below high, so the index exists and each turn shrinks the gap.
      if ((bounds[middle] ?? 0) <= codePoint) low = middle + 1;
      else high = middle;
    }
    // In the emoji list a9 has passed one bound and is inside, while aa has passed two and is
    // outside. Below the first range the count is zero, and past the last it is the full length,
    // which is even because each range gives two bounds.
    return low % 2 === 1;
  };
}
