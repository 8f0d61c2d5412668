import { ItemColor } from '#framework/enums/colours';
import { eITEM_TYPE } from '#framework/enums/items';
import { SysLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Body } from '#protocol/message';
import { type CmdAttributeVO, type CmdItemType, CmdItemVO } from '#protocol/net';
import { dataHooks } from '../hooks';
import { type ItemRef, ItemRefMgr } from '../ref/tables/ItemRefs';
import { ItemUtils } from './ItemUtils';
import { parseRewards } from './rewardText';

/** What a gift-code item carries. It has a code once it was opened. */
export interface CdkInfo {
  readonly uuid: string;
  /** Server milliseconds. */
  readonly expiration?: string | number;
  readonly cdkey?: string;
}

const DRAWN_AS_PARTNER: readonly number[] = [eITEM_TYPE.talent, eITEM_TYPE.talentFragment];

/** An item and how many of it: owned, given, asked for. Without a row in the item table it has neutral values. */
export class ItemVO {
  itemType?: CmdItemType;
  attr: CmdAttributeVO[] = [];
  lock = false;
  privilege = false;
  /** The server's own addition; for gift codes the gift as JSON. */
  ext = '';
  cdkInfo: CdkInfo | null = null;
  /** The page that shows it, for the screens that open from there. */
  fromPage?: unknown;
  /** Stands for a draw from a group of rewards, whose id it then has. */
  rewardGroup = false;
  rewardGroupWeight = 10_000;

  constructor(
    public itemRefId = 0,
    public count = 0,
  ) {}

  /** One entry of a reward text, such as "1_100011_5". */
  design2client(entry: string): this {
    const [{ type, id, count } = { type: 0, id: 0, count: 0 }] = parseRewards(entry);
    this.itemRefId = id;
    this.count = count;
    this.rewardGroup = type === 2;
    return this;
  }

  server2client(record: Body<CmdItemVO>): this {
    this.itemRefId = record.itemRefId ?? 0;
    this.count = longToNumber(record.count);
    this.itemType = record.itemType ?? undefined;
    this.attr = (record.attr ?? []) as CmdAttributeVO[];
    this.lock = record.lock ?? false;
    this.privilege = record.privilege ?? false;
    this.ext = record.ext ?? '';
    return this;
  }

  client2server(): CmdItemVO {
    const { itemRefId, count, attr, type } = this;
    return new CmdItemVO({ itemRefId, count, attr, itemType: type as CmdItemType });
  }

  setItemVO(other: ItemVO, count = other.count): this {
    const { itemRefId, lock, itemType, attr, privilege, ext, cdkInfo } = other;
    return Object.assign(this, { itemRefId, lock, itemType, attr, privilege, ext, cdkInfo, count });
  }

  cloneItemVO(): ItemVO {
    return new ItemVO(this.itemRefId, this.count);
  }

  getItemConfig(): ItemRef | null {
    if (!this.row) SysLog.error(`***策划配表错误,道具refId:${this.itemRefId}`);
    return this.row;
  }

  /** The item's kind in the tables; -1 without a row. */
  get type(): number {
    return this.row?.type ?? -1;
  }

  get order(): number {
    return this.row?.order ?? 0;
  }

  get orderColor(): string {
    return ItemColor[this.order] ?? ItemColor[1]!;
  }

  get itemName(): string {
    return this.look?.name ?? this.row?.name ?? '';
  }

  get itemDesc(): string {
    return this.look?.desc ?? this.row?.desc ?? '';
  }

  get useEffect(): string {
    return this.row?.effectValue ?? '';
  }

  get functionType(): number {
    return this.row?.functionType ?? 0;
  }

  get qualitySkin(): string {
    return `ui/common/pj/wupin/com_yuan_quality-box_0${this.order}.png`;
  }

  getItemIcon(): string {
    const icon = this.look?.icon ?? this.row?.icon;
    if (!icon) return '';
    return !this.look && DRAWN_AS_PARTNER.includes(this.type)
      ? PathUtil.getPaintingHeadBase(icon)
      : PathUtil.getItem(icon);
  }

  getBriefCount(): string {
    return MathUtil.brief(this.count);
  }

  /** How many the player owns. */
  getBagCount(): number {
    return ItemUtils.getResItemNum(this.itemRefId);
  }

  getBriefBagCount(): string {
    return MathUtil.brief(this.getBagCount());
  }

  get isEnough(): boolean {
    return this.count > 0 && this.getBagCount() >= this.count;
  }

  /** An unopened gift calls for attention. */
  cdkShowRp(): boolean {
    return !!this.cdkInfo && !this.cdkInfo.cdkey;
  }

  /** A gift without an expiry is never valid. */
  isValidity(time = TimerUtils.serverTime): boolean {
    return Number(this.cdkInfo?.expiration ?? 0) > time;
  }

  private get row(): ItemRef | null {
    return ItemRefMgr.it.getItemRef(this.itemRefId);
  }

  private get look() {
    return dataHooks.activityItem(this.itemRefId);
  }
}
