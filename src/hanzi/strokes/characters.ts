interface StrokeCharacter {
  readonly character: string;
  /** One name for each stroke, in writing order; empty where the strokes go unnamed. */
  readonly strokes: readonly string[];
}

const BASIC = {
  人: '撇 捺',
  大: '横 撇 捺',
  小: '竖钩 撇 点',
  口: '竖 横折 横',
  一: '横',
  二: '横 横',
  三: '横 横 横',
  十: '横 竖',
  日: '竖 横折 横 横',
  月: '撇 横折钩 横 横',
  山: '竖 竖折 竖',
  水: '竖钩 横撇 撇 捺',
  上: '竖 横 横',
  下: '横 竖 点',
  左: '横 撇 横 竖 横',
  右: '横 撇 竖 横折 横',
  我: '撇 横 竖钩 提 斜钩 撇 点',
  你: '撇 竖 撇 横钩 竖钩 撇 点',
  他: '撇 竖 横折钩 竖 竖弯钩',
  好: '撇点 撇 横 横撇 竖钩 横',
};

/** Each with its number of strokes. */
const FURTHER = `
  七2 个3 中4 九2 习3 五4 书4 买6 作7 元4 入2 八2 六4 关6 冷7 出5 分4 医7 卖8 去5
  友4 四5 国8 坐7 块7 多6 天4 女3 妈6 字6 子3 学8 少4 工3 师6 年6 开4 手4 文4 时7
  朋8 本5 机6 来7 热10 爸8 电5 百6 米6 老6 茶9 菜11 话8 走7 车4 钱10 门3 院9 零13 饭7`;

/** The characters whose strokes the phone holds. */
export const characters: readonly StrokeCharacter[] = [
  ...Object.entries(BASIC).map(([character, names]) => ({ character, strokes: names.split(' ') })),
  ...Array.from(FURTHER.matchAll(/(\S)(\d+)/gu), ([, character = '', count]) => ({
    character,
    strokes: Array<string>(Number(count)).fill(''),
  })),
];

const HELD = new Set(characters.map(({ character }) => character));

export const hasStrokeData = (character: string): boolean => HELD.has(character);
