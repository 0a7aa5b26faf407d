/*
 * Keeps the notices in one array in memory and answers which of them a given platform and region
 * sees now. The array starts with samples dated from the clock's start; publishing, withdrawing
 * and filling change it afterwards. Time windows are judged at each listing and not when a notice
 * is stored, so moving the clock is enough to make notices appear and expire.
 */
import { randomUUID } from 'node:crypto';
import type { Announcement } from '../../src/notices/announcements/announcementFeed';
import { Failure } from '../answers';
import type { Clock } from '../clock';
import { idOf } from './content/ids';
import { ADVERTISED_ANNOUNCEMENT_ID } from './translation/advertising';

const MOST = 50;
const HOUR = 3_600_000;

export interface Published {
  id: string;
  title: string;
  content: string;
  startsAt: number;
  endsAt?: number | undefined;
  /** Without one it is for every platform, and likewise for every region. */
  platform?: string | undefined;
  region?: string | undefined;
}

/**
 * Title and content are required; whatever else is given replaces what `publish` would have
 * chosen.
 */
type News = Pick<Published, 'title' | 'content'> & Partial<Published>;

export const sampleAnnouncementId = (name: string) => idOf(`announcement:${name}`);

const HOUSE_RULES = [
  '这里的每个人都在学对方的语言，也都会说错。为了让大家敢开口，我们和二十位老用户一起写下了这份公约。',
  '一、先听懂，再纠正。对方把“买”说成了“卖”，请先回答问题，再轻轻提一句。一次只改一个地方，进步反而更快。',
  '二、用自己的照片，说自己的故事。转发别人的作品，请先征得同意，并写明作者。',
  '三、不要替别人公开信息。电话、住址、车票和证件上的号码，发图之前请先遮住。',
  '四、广告请留在门外。推荐一家好吃的米粉店没有问题，每天推荐同一家就有问题了。',
  '五、尊重彼此的习惯。在老挝，进寺庙要脱鞋，不要摸别人的头；在中国，长辈给你夹菜是喜欢你。不明白的时候，问一句就好。',
  '六、第一次见面请选在人多的公共场所，并告诉一位朋友你去哪里。去不了，请尽早取消。',
  '七、任何人向你借钱、索要验证码，或者请你代收包裹，都请拒绝并举报。工作人员不会问你要密码。',
  '八、作业可以一起讨论，考试请自己完成。我们会移除买卖试卷和代考的内容。',
  '九、我们也会出错。如果你不同意一项处理决定，可以在收到通知后的七天内，从“设置”里的“帮助与申诉”提出申诉，由另一位同事重新审核。',
  '谢谢你读到这里。ຂອບໃຈຫຼາຍໆ！',
].join('\n\n');

function samples(start: number): Published[] {
  // Hours count back from the start: 20 gives a notice 72,000,000 ms old, while the -24 of
  // "tomorrow" gives one that stays unlisted until the clock has moved on by a day.
  const sample = (name: string, hoursAgo: number, title: string, content: string) => ({
    id: sampleAnnouncementId(name),
    title,
    content,
    startsAt: start - hoursAgo * HOUR,
  });
  return [
    {
      ...sample(
        'maintenance',
        1,
        '语音服务维护中',
        '我们正在给语音服务换一副更好的嗓子，朗读可能会慢几秒。课程、聊天和翻译不受影响。',
      ),
      endsAt: start + 2 * HOUR,
    },
    {
      ...sample(
        'tour',
        20,
        '塔銮文化季双语导览',
        '每周六上午九点，在塔銮南门集合。两位志愿者用中文和老挝语轮流讲解，免费参加。\n\nທຸກວັນເສົາ ເວລາ 9 ໂມງເຊົ້າ ພົບກັນຢູ່ປະຕູທິດໃຕ້ຂອງທາດຫຼວງ. ນຳທ່ຽວເປັນພາສາລາວ ແລະ ພາສາຈີນ, ບໍ່ເສຍຄ່າ.',
      ),
      id: ADVERTISED_ANNOUNCEMENT_ID,
    },
    sample(
      'lessons',
      52,
      'ບົດຮຽນໃໝ່: ສັ່ງອາຫານເປັນພາສາຈີນ',
      'ຮຽນສັ່ງເຝີ, ຖາມລາຄາ ແລະ ບອກວ່າ “ບໍ່ເຜັດ” ໃນສິບນາທີ.\n\nເປີດໜ້າຮຽນ ແລ້ວເລີ່ມໄດ້ເລີຍ.',
    ),
    sample('house-rules', 120, '社区公约：一起把话说好', HOUSE_RULES),
    sample(
      'safety',
      200,
      'ຢ່າບອກລະຫັດຢືນຢັນໃຫ້ໃຜ',
      'ພະນັກງານຂອງພວກເຮົາຈະບໍ່ຖາມລະຫັດຜ່ານ ຫຼື ລະຫັດຢືນຢັນຂອງທ່ານ. ຖ້າມີຄົນຖາມ ກະລຸນາລາຍງານ.',
    ),
    sample(
      'welcome',
      700,
      '欢迎 · ຍິນດີຕ້ອນຮັບ',
      '从一句“你好”开始吧。\n\nເລີ່ມຕົ້ນດ້ວຍຄຳວ່າ “ສະບາຍດີ” ກັນເລີຍ.',
    ),
    sample('tomorrow', -24, '声调挑战周开始了', '连续七天，每天五分钟，把四个声调练准。'),
    {
      ...sample('ended', 96, '短信延迟已恢复', '验证码现在可以正常收到了。'),
      endsAt: start - 72 * HOUR,
    },
    { ...sample('ios', 30, '请更新到最新版本', '新版本修复了录音中断的问题。'), platform: 'ios' },
    { ...sample('region', 40, 'ບຸນຊ່ວງເຮືອ', 'ພົບກັນຢູ່ແຄມຂອງ ວັນອາທິດນີ້.'), region: 'LA' },
  ];
}

export class Announcements {
  private all: Published[];

  constructor(private readonly clock: Clock) {
    this.all = samples(clock.startedAt);
  }

  listed(platform?: string, region?: string): Announcement[] {
    const now = this.clock.now();
    // A notice shows from the very moment it starts and is gone at the moment it ends. One bound
    // to a platform or region is also left out when the caller names none. The sort works on the
    // filtered copy, so the stored order is untouched.
    return this.all
      .filter(({ startsAt, endsAt = Infinity }) => startsAt <= now && now < endsAt)
      .filter((each) => !each.platform || each.platform === platform)
      .filter((each) => !each.region || each.region === region)
      .sort((left, right) => right.startsAt - left.startsAt)
      .slice(0, MOST)
      .map(({ id, title, content, startsAt, endsAt }) => ({
        announcement_id: id,
        title,
        content,
        starts_at: this.clock.iso(startsAt),
        ...(endsAt !== undefined && { ends_at: this.clock.iso(endsAt) }),
      }));
  }

  publish(news: News): Published {
    const published = { id: randomUUID(), startsAt: this.clock.now(), ...news };
    // Put in front because the sort is stable: of notices with the same start, the one published
    // last is listed first.
    this.all.unshift(published);
    return published;
  }

  withdraw(id: string): void {
    // Asked first, since the filter alone would pass over an unknown id in silence.
    if (!this.all.some((each) => each.id === id)) throw new Failure('NOT_FOUND', 'No such notice.');
    this.all = this.all.filter((each) => each.id !== id);
  }

  /** Until the app is given as many as an answer holds. */
  fill(): void {
    // What is published here is for everyone and starts now, so counting up replaces listing
    // again. With the clock still at its start, six samples are listed for Android without a
    // region, so 44 are added, numbered 7 to 50.
    for (let count = this.listed('android').length; count < MOST; count += 1) {
      this.publish({ title: `每日一句 第 ${count + 1} 期`, content: '慢慢来。ຄ່ອຍໆໄປ.' });
    }
  }
}
