interface ArgonKind {
  /** As the server names it. */
  readonly kind: string;
  /** As the learner sees it. */
  readonly code: string;
  readonly name: string;
  readonly category: string;
  readonly focus: string;
  readonly description: string;
}

export const argonKinds: readonly ArgonKind[] = [
  {
    kind: 'R06',
    code: 'R01',
    name: '词义选择',
    category: '认读',
    focus: '字形识别',
    description: '看词形，从选项中辨识词义',
  },
  {
    kind: 'R01',
    code: 'R02',
    name: '词义配对',
    category: '认读',
    focus: '快速联想',
    description: '左右双栏点击配对，联结词语与释义',
  },
  {
    kind: 'R04',
    code: 'R03',
    name: '选词填空',
    category: '认读',
    focus: '语境运用',
    description: '结合真实对话语境，补全句中空缺',
  },
  {
    kind: 'R03',
    code: 'R04',
    name: '词块组句',
    category: '认读',
    focus: '语序构建',
    description: '点击词块，拼出完整的表达',
  },
  {
    kind: 'R05',
    code: 'R05',
    name: '阅读理解',
    category: '认读',
    focus: '篇章理解',
    description: '阅读情景句子或对话，回答问题',
  },
  {
    kind: 'L01',
    code: 'L01',
    name: '听音选择',
    category: '听力',
    focus: '辨音识词',
    description: '支持常速与慢速播放，听音选择对应含义',
  },
  {
    kind: 'L02',
    code: 'L02',
    name: '音频配对',
    category: '听力',
    focus: '声形映射',
    description: '播放语音气泡，与右侧词卡配对',
  },
  {
    kind: 'L03',
    code: 'L03',
    name: '听力理解',
    category: '听力',
    focus: '交际听解',
    description: '收听真实情景对话，抓取关键信息',
  },
  {
    kind: 'W01',
    code: 'W01',
    name: '键盘填空',
    category: '书写',
    focus: '拼写输出',
    description: '使用键盘，输入缺失的词语',
  },
];

export const argonKindOf = (kind: string | undefined): ArgonKind | undefined =>
  argonKinds.find((row) => row.kind === kind);
