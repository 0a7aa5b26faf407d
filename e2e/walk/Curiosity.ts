import type { Dice } from './dice';
import type { Control, View } from './inPage';

const LEAVES = /返回|关闭|取消|退出|放弃|离开|ກັບ|ປິດ|ຍົກເລີກ|ອອກ|ປະຖິ້ມ|back|close|cancel/i;
const SENDS =
  /发送|发布|提交|确认|保存|继续|下一|开始|翻译|重试|赠送|兑换|提现|充值|支付|申请|ສົ່ງ|ໂພສ|ຢືນຢັນ|ບັນທຶກ|ຕໍ່|ເລີ່ມ|ແປ|ລອງ|ແລກ|ຖອນ|ເຕີມ|ຈ່າຍ|ສະໝັກ/;
const RETRIES = /重试|重新|再试|ລອງ|ອີກ/;
export const SIGNS_OUT = /退出登录|退出所有|退出并|ອອກຈາກລະບົບ|sign-out|logout/;

/** After a press on these the person takes the text for sent to somebody. */
export const HANDS_OVER = /^(发送|发送评论|ສົ່ງ|ສົ່ງຄຳເຫັນ)$/;

const WORDS = ['你好', '谢谢', '好', 'ສະບາຍດີ', 'ຂອບໃຈ', 'ni hao', '100001'];
const ODD = [' ', '😀', '<b>%/?#\\"', '__proto__', 'ກ້ຳ'.repeat(400)];

/** Chooses among the controls: rather what is new, leads on, or has just appeared. */
export class Curiosity {
  private readonly pressed = new Map<string, number>();
  private before = new Set<string>();
  private last: Control | null = null;

  constructor(private readonly dice: Dice) {}

  get known(): number {
    return this.pressed.size;
  }

  private times({ route }: View, { kind }: Control): number {
    return this.pressed.get(`${route} ${kind}`) ?? 0;
  }

  hasNews(view: View): boolean {
    return view.controls.some(
      (control) => this.times(view, control) === 0 && !LEAVES.test(control.name),
    );
  }

  choose(view: View): Control {
    const control = this.dice.pick(view.controls, (control) => {
      const { kind, name, takes, value } = control;
      const alike = view.controls.filter((other) => other.kind === kind).length;
      let weight = 1 / Math.sqrt(alike) / (1 + 2 * this.times(view, control));
      if (!this.before.has(kind)) weight *= 4;
      if (takes && !value) weight *= 15;
      if (SENDS.test(name)) weight *= this.last?.takes ? 30 : 8;
      if (LEAVES.test(name) || kind.startsWith('tab-')) weight /= 8;
      return SIGNS_OUT.test(`${kind} ${name}`) ? weight / 20 : weight;
    });
    this.pressed.set(`${view.route} ${control.kind}`, this.times(view, control) + 1);
    this.before = new Set(view.controls.map(({ kind }) => kind));
    this.last = control;
    return control;
  }

  /** What a person presses who believes that a write has failed. */
  retry({ controls }: View): Control | undefined {
    return (
      controls.find(({ name }) => RETRIES.test(name)) ??
      controls.find(({ kind }) => kind === this.last?.kind)
    );
  }

  /** What a person presses who wants to leave, and has `tried` some already. */
  exit({ controls }: View, tried: string[]): Control {
    return this.dice.pick(controls, ({ kind, name }) => {
      const tries = tried.filter((other) => other === kind).length;
      if (SIGNS_OUT.test(`${kind} ${name}`)) return 0.001;
      return (LEAVES.test(`${kind} ${name}`) ? 30 : 1) / (1 + tries) ** 3;
    });
  }

  /** Sentences carry the step's number, so that two equal writes come from one wish. */
  text({ takes }: Control, step: number): string {
    const { dice } = this;
    if (takes === 'digits')
      return dice.pick(['1', '10', '20', '100', '100', '123456', '0', '9e99']);
    const kind = dice.weighted({ sentence: 6, word: 3, odd: 1 });
    if (kind === 'sentence')
      return `${dice.pick(['今天一起去喝咖啡好吗', 'ໄປກິນກາເຟນຳກັນບໍ'])} ${step}`;
    return dice.pick(kind === 'word' ? WORDS : ODD);
  }
}
