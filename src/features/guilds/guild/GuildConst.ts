import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber, getConstantRefValue } from '#data/ref/constants';
import { type Markup, markup, type TextLike } from '#engine/text/markup';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { MAX_REMINDERS } from './GuildRules';

const WARNING = '#ff625e';

const itemFromConstant = (key: string): ItemVO | undefined => ItemUtils.design2itemList(getConstantRefValue(key))[0];

/** Formats the question whether to leave the guild, with the share of guild contribution that the player would lose. */
function exitTip(question: string, price: string): Markup {
  const percent = HtmlTextUtil.color(`${100 * GuildConst.GUILD_EXIT_COST_RATIO}%`, WARNING);
  const asked: TextLike = HtmlTextUtil.color(`${question}？`, WARNING);
  return markup`${asked}<br/>${HtmlTextUtil.format(price, percent)}`;
}

/** Settings of the guild feature: constants and values from the design tables. */
export const GuildConst = {
  GUILD_INFO_CHANGE_TYPE_BADGE: 1,
  GUILD_INFO_CHANGE_TYPE_NAME: 2,
  GUILD_INFO_CHANGE_TYPE_DECLARATION: 3,
  GUILD_INFO_CHANGE_TYPE_ANNOUNCEMENT: 4,
  GUILD_INFO_CHANGE_TYPE_AUTO_APPLY: 5,
  GUILD_BUILD_SPECIAL_ID: 1,
  GUILD_TIPS_COUNT: MAX_REMINDERS,
  /** Seconds before the confirm button of an irreversible action becomes active. */
  GUILD_HOLD_ON_TIME: 5,

  get CREATE_GUILD_DIAMOND(): ItemVO | undefined {
    return itemFromConstant('GUILD_CREATE_COST');
  },
  get GUILD_CHANGE_NAME_DIAMOND(): ItemVO | undefined {
    return itemFromConstant('GUILD_CHANGE_NAME_COST');
  },
  get CREATE_GUILD_VIP_LEVEL(): number {
    return getConstantRefNumber('GUILD_CREATE_TARGET_VIP');
  },
  get GUILD_EXIT_COST_RATIO(): number {
    return getConstantRefNumber('GUILD_EXIT_COST_RATIO') / 10_000;
  },
  get GUILD_DEFAULT_DECLARATION(): string {
    return getConstantRefValue('GUILD_DEFALUT_DECLARATION');
  },
  get GUILD_NAME_MIN_LEN(): number {
    return getConstantRefNumber('GUILD_NAME_MIN_LEN');
  },
  get GUILD_NAME_MAX_LEN(): number {
    return getConstantRefNumber('GUILD_NAME_MAX_LEN');
  },
  get GUILD_DECLARATION_MIN_LEN(): number {
    return getConstantRefNumber('GUILD_DECLARATION_MIN_LEN');
  },
  get GUILD_DECLARATION_MAX_LEN(): number {
    return getConstantRefNumber('GUILD_DECLARATION_MAX_LEN');
  },
  get GUILD_BULLETIN_MIN_LEN(): number {
    return getConstantRefNumber('GUILD_BULLETIN_MIN_LEN');
  },
  get GUILD_BULLETIN_MAX_LEN(): number {
    return getConstantRefNumber('GUILD_BULLETIN_MAX_LEN');
  },
  get GUILD_DEFAULT_BADGE(): number {
    return getConstantRefNumber('GUILD_DEFAULT_BADGE');
  },
  get GUILD_RECRUIT_MAX_COUNT(): number {
    return getConstantRefNumber('GUILD_RECRUIT_MAX_COUNT');
  },
  /** Vice presidents can only become president if they were online within this time, in milliseconds. */
  get GUILD_OFF_LINE_TIME(): number {
    return getConstantRefNumber('GUILD_OFFLINE_MAX_SECOND_LIMIT') * Second;
  },

  get CHAIRMAN_EXIT_GUILD_TIP(): Markup {
    return exitTip(Language.p464, Language.p465);
  },
  get OTHER_EXIT_GUILD_TIP(): Markup {
    return exitTip(Language.p466, Language.p467);
  },
};
