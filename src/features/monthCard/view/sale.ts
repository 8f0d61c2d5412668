import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { moneyOffer } from '#kit/view/pack';
import { ask } from '#kit/view/tap';
import type { CmdPayType } from '#protocol/net';
import { orderProduct } from '../../recharge/orderProduct';

const MONTH = 30;
const YEAR = 365;
const MONTHS = 12;

/** "¥68/3个月"; a time of 0 is for ever. */
export function periodPrice(price: string, days: number): string {
  const { p207, p208, p209, p182 } = Language;
  if (days === 0) return `${price} ${p207}`;
  const months = days / MONTH;
  return months < MONTHS ? `${price}${p208}${months}${p209}` : `${price}${p208}${days / YEAR}${p182}`;
}

interface Sale {
  readonly product: number;
  readonly payType: CmdPayType;
  /** The row that is bought. */
  readonly refId: number;
  label(price: string): string;
  ordered?(): void;
}

/** A button that sells a card, above the VIP experience that comes with it. */
export function showSale(button: Button, vip: Label, sale: Sale): void {
  const { product, payType, refId, label, ordered } = sale;
  const offer = moneyOffer(product);
  button.label = offer ? label(offer.price) : '';
  vip.text = StringUtil.format(Language.vipGain, offer?.vip ?? 0);
  button.clickHandler = async () => {
    await ask(button, () => orderProduct(product, payType, refId));
    if (offer) ordered?.();
  };
}
