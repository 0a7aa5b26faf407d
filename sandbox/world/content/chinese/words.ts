/**
 * By topic: the word | its syllables | its meanings, parted by ";". A word that is written twice is
 * a pair of homographs.
 */
export const CHINESE_WORDS: Record<string, string> = {
  ການທັກທາຍ: `
    你好 | ni3 hao3 | ສະບາຍດີ
    谢谢 | xie4 xie5 | ຂອບໃຈ
    再见 | zai4 jian4 | ລາກ່ອນ
    对不起 | dui4 bu5 qi3 | ຂໍໂທດ
    没关系 | mei2 guan1 xi5 | ບໍ່ເປັນຫຍັງ
    请 | qing3 | ກະລຸນາ; ເຊີນ
    请问 | qing3 wen4 | ຂໍຖາມແດ່
    叫 | jiao4 | ຊື່ວ່າ; ເອີ້ນ
    名字 | ming2 zi5 | ຊື່
    认识 | ren4 shi5 | ຮູ້ຈັກ
    高兴 | gao1 xing4 | ດີໃຈ
    见 | jian4 | ພົບ`,
  'ຄົນ ແລະ ຄອບຄົວ': `
    我 | wo3 | ຂ້ອຍ
    你 | ni3 | ເຈົ້າ
    他 | ta1 | ລາວ (ຜູ້ຊາຍ)
    我们 | wo3 men5 | ພວກເຮົາ
    人 | ren2 | ຄົນ
    大人 | da4 ren5 | ຜູ້ໃຫຍ່
    朋友 | peng2 you5 | ໝູ່
    爸爸 | ba4 ba5 | ພໍ່
    妈妈 | ma1 ma5 | ແມ່
    家 | jia1 | ເຮືອນ; ຄອບຄົວ
    老师 | lao3 shi1 | ນາຍຄູ
    医生 | yi1 sheng1 | ທ່ານໝໍ
    中国 | Zhong1 guo2 | ປະເທດຈີນ
    老挝 | Lao3 wo1 | ປະເທດລາວ`,
  ອາຫານ: `
    吃 | chi1 | ກິນ
    喝 | he1 | ດື່ມ
    米饭 | mi3 fan4 | ເຂົ້າ
    面条 | mian4 tiao2 | ໝີ່
    饺子 | jiao3 zi5 | ກ້ຽວ
    菜 | cai4 | ອາຫານ; ຜັກ
    菜单 | cai4 dan1 | ລາຍການອາຫານ
    水 | shui3 | ນ້ຳ
    茶 | cha2 | ຊາ
    咖啡 | ka1 fei1 | ກາເຟ
    水果 | shui3 guo3 | ໝາກໄມ້
    辣 | la4 | ເຜັດ
    好吃 | hao3 chi1 | ແຊບ
    碗 | wan3 | ຖ້ວຍ
    杯 | bei1 | ຈອກ
    买单 | mai3 dan1 | ໄລ່ເງິນ`,
  ການຊື້ເຄື່ອງ: `
    买 | mai3 | ຊື້
    卖 | mai4 | ຂາຍ
    钱 | qian2 | ເງິນ
    多少 | duo1 shao5 | ເທົ່າໃດ
    块 | kuai4 | ຢວນ; ກ້ອນ
    贵 | gui4 | ແພງ
    便宜 | pian2 yi5 | ລາຄາຖືກ
    市场 | shi4 chang3 | ຕະຫຼາດ
    手机 | shou3 ji1 | ໂທລະສັບມືຖື
    付 | fu4 | ຈ່າຍ
    花 | hua1 | ດອກໄມ້
    花 | hua1 | ໃຊ້ຈ່າຍ
    大小 | da4 xiao3 | ຂະໜາດ`,
  ການເດີນທາງ: `
    去 | qu4 | ໄປ
    来 | lai2 | ມາ
    坐 | zuo4 | ນັ່ງ; ຂີ່ (ລົດ)
    走 | zou3 | ຍ່າງ
    开 | kai1 | ອອກ (ລົດ); ເປີດ; ຂັບ
    火车 | huo3 che1 | ລົດໄຟ
    火车站 | huo3 che1 zhan4 | ສະຖານີລົດໄຟ
    票 | piao4 | ປີ້
    张 | zhang1 | ໃບ
    往 | wang3 | ໄປທາງ
    左 | zuo3 | ຊ້າຍ
    右 | you4 | ຂວາ
    远 | yuan3 | ໄກ
    入口 | ru4 kou3 | ທາງເຂົ້າ
    出口 | chu1 kou3 | ທາງອອກ
    洗手间 | xi3 shou3 jian1 | ຫ້ອງນ້ຳ
    房间 | fang2 jian1 | ຫ້ອງ
    昆明 | Kun1 ming2 | ຄຸນໝິງ
    万象 | Wan4 xiang4 | ວຽງຈັນ`,
  ສຸຂະພາບ: `
    医院 | yi1 yuan4 | ໂຮງໝໍ
    头 | tou2 | ຫົວ
    疼 | teng2 | ເຈັບ
    药 | yao4 | ຢາ
    帮 | bang1 | ຊ່ວຍ`,
  'ເວລາ ແລະ ອາກາດ': `
    今天 | jin1 tian1 | ມື້ນີ້
    明天 | ming2 tian1 | ມື້ອື່ນ
    每天 | mei3 tian1 | ທຸກມື້
    点 | dian3 | ໂມງ
    天气 | tian1 qi4 | ອາກາດ
    下雨 | xia4 yu3 | ຝົນຕົກ
    热 | re4 | ຮ້ອນ
    冷 | leng3 | ໜາວ`,
  ການຮຽນ: `
    学习 | xue2 xi2 | ຮຽນ
    中文 | Zhong1 wen2 | ພາສາຈີນ
    说 | shuo1 | ເວົ້າ
    懂 | dong3 | ເຂົ້າໃຈ
    慢 | man4 | ຊ້າ
    书 | shu1 | ປຶ້ມ
    工作 | gong1 zuo4 | ເຮັດວຽກ; ວຽກ`,
  ຄຳທີ່ໃຊ້ເລື້ອຍ: `
    一 | yi1 | ໜຶ່ງ
    五 | wu3 | ຫ້າ
    九 | jiu3 | ເກົ້າ
    十 | shi2 | ສິບ
    个 | ge4 | ອັນ
    是 | shi4 | ແມ່ນ
    有 | you3 | ມີ
    在 | zai4 | ຢູ່
    想 | xiang3 | ຢາກ; ຄິດ
    要 | yao4 | ເອົາ; ຕ້ອງການ
    会 | hui4 | ເປັນ (ເຮັດໄດ້)
    喜欢 | xi3 huan5 | ມັກ
    可以 | ke3 yi3 | ໄດ້
    用 | yong4 | ໃຊ້
    好 | hao3 | ດີ
    很 | hen3 | ຫຼາຍ
    太 | tai4 | ໂພດ
    不 | bu4 | ບໍ່
    这 | zhe4 | ນີ້
    什么 | shen2 me5 | ຫຍັງ
    哪里 | na3 li3 | ໃສ
    几 | ji3 | ຈັກ
    一点 | yi4 dian3 | ໜ້ອຍໜຶ່ງ
    的 | de5 | ຂອງ
    了 | le5 | ແລ້ວ
    吗 | ma5 | ບໍ`,
};
