/*
 * Supplies the rules, coin packs and gifts that the sandbox wallet starts from. Each exported
 * function builds new objects on every call, so a change to one result does not reach the next.
 * Amounts are written as whole numbers and turned into strings, the form the records use.
 */
import type { CoinPack, GiftItem, WalletRules } from '../../../src/wallet/api/records';
import { YUAN } from './Ledger';

export const sampleRules = (): WalletRules => ({
  version: 1,
  ...YUAN,
  exchange_minor_units: '100',
  exchange_coin_units: '10',
});

const pack = (
  id: string,
  name: string,
  name_lo: string,
  price: number,
  coins: number,
  bonus: number,
  currency = 'CNY',
) =>
  ({
    id,
    name,
    name_lo,
    amount_minor: `${price}`,
    currency,
    coin_amount: `${coins}`,
    bonus_coin_amount: `${bonus}`,
    config_version: 1,
  }) satisfies CoinPack;

export const samplePacks = () => [
  pack('small', '一点心意', 'ນ້ຳໃຈນ້ອຍໆ', 600, 60, 0),
  pack('medium', '常来常往', 'ໄປມາຫາສູ່', 3000, 300, 30),
  pack('large', '情谊长存', '', 9800, 980, 150),
  pack('kip', '基普套餐', 'ແພັກເງິນກີບ', 2_000_000, 60, 0, 'LAK'),
];

/**
 * The receiver's income follows from the price, at 7 minor units a coin: a rose of 10 coins brings
 * 70. By the rules above 10 coins cost 100 minor units in an exchange, so the receiver gets 70 %
 * of that.
 */
const gift = (
  id: string,
  name: string,
  name_lo: string,
  coins: number,
  description: string,
  description_lo = '',
) =>
  ({
    id,
    name,
    name_lo,
    description,
    description_lo,
    coin_cost: `${coins}`,
    receiver_income_minor: `${coins * 7}`,
    config_version: 1,
  }) satisfies GiftItem;

export const sampleGifts = () => [
  gift('rose', '玫瑰', 'ດອກກຸຫຼາບ', 10, '谢谢你陪我练习。', 'ຂອບໃຈທີ່ຝຶກນຳຂ້ອຍ.'),
  gift('coffee', '老挝咖啡', 'ກາເຟລາວ', 25, '请你喝一杯，慢慢聊。', 'ລ້ຽງກາເຟຈອກໜຶ່ງ ຄ່ອຍໆລົມກັນ.'),
  gift('champa', '占芭花', 'ດອກຈຳປາ', 50, '老挝的国花，代表真诚。', 'ດອກໄມ້ປະຈຳຊາດລາວ ແທນຄວາມຈິງໃຈ.'),
  gift('lantern', '红灯笼', 'ໂຄມໄຟແດງ', 100, '愿你的日子红红火火。'),
  gift('elephant', '小象', 'ຊ້າງນ້ອຍ', 500, '来自万象之国的祝福。', 'ຄຳອວຍພອນຈາກແດນລ້ານຊ້າງ.'),
];
