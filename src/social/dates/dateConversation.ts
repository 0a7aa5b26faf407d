// How the conversation of a date application tells its state.
const LABELS = {
  confirm_expired: { zh: '确认超时', lo: 'ໝົດເວລາຢືນຢັນ' },
  expired: { zh: '已结束（未确认）', lo: 'ສິ້ນສຸດແລ້ວ (ບໍ່ໄດ້ຢືນຢັນ)' },
  cancelled: { zh: '已取消', lo: 'ຍົກເລີກແລ້ວ' },
  declined: { zh: '已谢绝', lo: 'ປະຕິເສດແລ້ວ' },
  withdrawn: { zh: '已撤回', lo: 'ຖອນຄຳຂໍແລ້ວ' },
  completed: { zh: '已完成', lo: 'ສຳເລັດ' },
  confirmed: { zh: '已确认', lo: 'ຢືນຢັນແລ້ວ' },
  accepted: { zh: '已接受 · 待最终确认', lo: 'ຮັບແລ້ວ · ລໍຢືນຢັນສຸດທ້າຍ' },
  applied: { zh: '已申请', lo: 'ສະໝັກແລ້ວ' },
  unknown: { zh: '约会沟通', lo: 'ການສົນທະນານັດ' },
} as const;

const MODES = {
  full: { zh: '双方可完整沟通', lo: 'ທັງສອງຝ່າຍສົນທະນາໄດ້' },
  history: { zh: '历史消息只读', lo: 'ອ່ານຂໍ້ຄວາມເກົ່າໄດ້ເທົ່ານັ້ນ' },
  questions: { zh: '简短文字问答', lo: 'ຖາມຕອບສັ້ນໆດ້ວຍຂໍ້ຄວາມ' },
} as const;

const NOTES = {
  applying: {
    zh: '申请阶段暂不能发送消息；约会记录仅参与双方可见。',
    lo: 'ຂັ້ນຕອນສະໝັກຍັງສົ່ງຂໍ້ຄວາມບໍ່ໄດ້; ມີພຽງສອງຝ່າຍທີ່ເຫັນບັນທຶກນັດ.',
  },
  cancelled: {
    zh: '原约会沟通保留供双方回看，当前不能发送新消息。',
    lo: 'ການສົນທະນາເກົ່າຍັງອ່ານໄດ້ ແຕ່ບໍ່ສາມາດສົ່ງຂໍ້ຄວາມໃໝ່.',
  },
  over: {
    zh: '旧消息保留供双方回看，当前不能发送新消息。',
    lo: 'ຂໍ້ຄວາມເກົ່າຍັງອ່ານໄດ້ ແຕ່ບໍ່ສາມາດສົ່ງຂໍ້ຄວາມໃໝ່.',
  },
} as const;

type DateConversationPhase = keyof typeof LABELS;

type Status = string | null | undefined;

function phaseOf(date: Status, application: Status): DateConversationPhase {
  if (application === 'confirm_expired') return application;
  if (date === 'expired' || date === 'cancelled') return date;
  if (application === 'declined' || application === 'withdrawn') return application;
  if (application === 'confirmed' && (date === 'confirmed' || date === 'completed')) return date;
  return application === 'accepted' || application === 'applied' ? application : 'unknown';
}

export function dateConversationText(
  dateStatus: Status,
  applicationStatus: Status,
  readOnly: boolean,
  lao: boolean,
) {
  const lang = lao ? 'lo' : 'zh';
  const phase = phaseOf(dateStatus, applicationStatus);
  const isApplying = phase === 'applied' || phase === 'accepted';
  const active = !readOnly && (phase === 'confirmed' || phase === 'completed');
  const mode = active ? 'full' : isApplying && !readOnly ? 'questions' : 'history';
  const note = isApplying ? 'applying' : phase === 'cancelled' ? 'cancelled' : 'over';
  const label: string = LABELS[phase][lang];
  return {
    phase,
    label,
    subtitle: `${label} · ${MODES[mode][lang]}`,
    readOnlyNote: NOTES[note][lang],
    active,
  };
}
