/** The stages that are offered while no course names any. */
export const FALLBACK_STAGE_NAMES = [
  '初次交流与生存需求',
  '日常交往与基本生活',
  '独立处理生活事务',
  '描述、比较与社交安排',
  '经历与计划',
  '处理问题',
  '解释与沟通',
  '社交与文化',
  '深入交流',
  '较复杂生活事务综合应用',
];

export const FALLBACK_STAGE_LEVELS = [
  'A1.1 入门',
  'A1.2 基础',
  'A2.1 进阶初段',
  'A2.2 进阶中段',
  'B1.1 中级初段',
  'B1.2 中级中段',
  'B2.1 中高级',
  'B2.2 深度应用',
  'C1.1 高级表达',
  'C1.2 地道精通',
];
