import { privacyText } from './privacyText';
import { termsText } from './termsText';

type Text = Readonly<Record<'zh' | 'lo', string>>;

export interface LegalSection {
  readonly title: Text;
  readonly body: Text;
}

interface LegalDocument {
  readonly title: Text;
  readonly sections: readonly LegalSection[];
}

export type LegalDocumentName = 'terms' | 'privacy';

export const LEGAL_DRAFT_VERSION = '2026-10-03 · draft';

export const legalDraftNotice: Text = {
  zh: '草案，尚未正式生效。运营主体、联系地址、服务地区及生效日期待确认；老挝语译文待复核。阅读或勾选不代表这些待确认事项已落实。',
  lo: 'ຮ່າງທີ່ຍັງບໍ່ມີຜົນບັງຄັບໃຊ້. ຜູ້ດຳເນີນງານ, ທີ່ຢູ່, ເຂດບໍລິການ ແລະ ວັນມີຜົນຍັງລໍຖ້າຢືນຢັນ. ຄຳແປພາສາລາວຍັງຕ້ອງກວດທານ.',
};

const numbered = (sections: readonly LegalSection[]): LegalSection[] =>
  sections.map(({ title, body }, index) => ({
    title: { zh: `${index + 1}. ${title.zh}`, lo: `${index + 1}. ${title.lo}` },
    body,
  }));

export const legalDocuments: Readonly<Record<LegalDocumentName, LegalDocument>> = {
  terms: {
    title: { zh: '用户服务协议（草案）', lo: 'ຂໍ້ຕົກລົງບໍລິການ (ຮ່າງ)' },
    sections: numbered(termsText),
  },
  privacy: {
    title: { zh: '隐私保护政策（草案）', lo: 'ນະໂຍບາຍຄວາມເປັນສ່ວນຕົວ (ຮ່າງ)' },
    sections: numbered(privacyText),
  },
};
