import { Markup } from '#engine/text/markup';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { Day, Minute, Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { bindPurchaseButton } from '#kit/view/pack';
import { CmdPayType } from '#protocol/net';
import { PrivilegeProxy } from '../PrivilegeProxy';
import type { SystemPrivilegeRef } from '../PrivilegeRefMgr';
import { isPermanentPrivilege, PERMANENT_DAYS } from '../PrivilegeRules';

/** Remaining days of an active privilege, rounded up, with a tolerance of one minute for a slow clock. */
export const privilegeDaysLeft = (expireTime: number): number =>
  Math.max(1, Math.ceil((expireTime * Second - TimerUtils.serverTime - Minute) / Day));

export const formatPrivilegePeriod = ({ days }: SystemPrivilegeRef): string =>
  days === PERMANENT_DAYS ? Language.p286 : StringUtil.format(Language.m35, days);

/** Formats the remaining time of the player's privilege or, without the privilege, the duration of the offer. */
export function formatPrivilegeTime(row: SystemPrivilegeRef): string {
  const own = PrivilegeProxy.re.getInfo(row.type);
  if (!own || row.days === PERMANENT_DAYS || !PrivilegeProxy.re.isEffectiveByType(row.type))
    return formatPrivilegePeriod(row);
  return isPermanentPrivilege(own) ? Language.p286 : StringUtil.format(Language.m34, privilegeDaysLeft(own.expireTime));
}

/** Description of a privilege as markup. "_" in the design table is a line break. */
export const privilegeDescription = ({ desc }: SystemPrivilegeRef) => Markup.ours(desc.replaceAll('_', '<br>'));

/** Makes a button sell a privilege for real money. Calls `ordered` when the order can be paid. */
export const sell = (button: Button, vip: Label, { productId, refId }: SystemPrivilegeRef, ordered?: () => void) =>
  bindPurchaseButton(
    button,
    { product: productId, payType: CmdPayType.SystemPrivilege, refId },
    { vip, label: (price) => `${price} ${Language.p118}`, ordered },
  );
