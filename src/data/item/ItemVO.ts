import { ItemColor } from '#framework/enums/colours';
import { eITEM_TYPE } from '#framework/enums/items';
import { SysLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { MessageBody } from '#protocol/message';
import { type CmdAttributeVO, type CmdItemType, CmdItemVO } from '#protocol/net';
import { dataHooks } from '../hooks';
import { type ItemRef, ItemRefMgr } from '../ref/tables/ItemRefs';
import { ItemUtils } from './ItemUtils';
import { parseRewards } from './rewardText';

/** Data of a gift code. `cdkey` is missing until the player opens the gift. */
export interface CdkInfo {
  readonly uuid: string;
  /** Server time when the gift expires, in milliseconds. */
  readonly expiration?: string | number;
  readonly cdkey?: string;
}

const DRAWN_AS_PARTNER: readonly number[] = [eITEM_TYPE.talent, eITEM_TYPE.talentFragment];

/** Item with a count: owned, received or required. An item without a table row has default values. */
export class ItemVO {
  itemType?: CmdItemType;
  attr: CmdAttributeVO[] = [];
  lock = false;
  privilege = false;
  /** Additional data from the server, such as a gift code as JSON. */
  ext = '';
  cdkInfo: CdkInfo | null = null;
  /** Name of the view that shows the item. Passed on as an argument to the view with the item's details. */
  fromPage?: unknown;
  /** True if `itemRefId` is the id of a reward group, from which the server draws items. */
  rewardGroup = false;
  rewardGroupWeight = 10_000;

  constructor(
    public itemRefId = 0,
    public count = 0,
  ) {}

  /** Sets id and count from an entry of a reward text, such as "1_100011_5": 5 items with id 100011. */
  design2client(entry: string): this {
    const [{ type, id, count } = { type: 0, id: 0, count: 0 }] = parseRewards(entry);
    this.itemRefId = id;
    this.count = count;
    this.rewardGroup = type === 2;
    return this;
  }

  server2client(record: MessageBody<CmdItemVO>): this {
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

  /** Item type (`eITEM_TYPE`), or -1 if the item isn't in the item table. */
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

  /** Number of these items that the player owns. */
  getBagCount(): number {
    return ItemUtils.getResItemNum(this.itemRefId);
  }

  getBriefBagCount(): string {
    return MathUtil.brief(this.getBagCount());
  }

  get isEnough(): boolean {
    return this.count > 0 && this.getBagCount() >= this.count;
  }

  /** Whether the item needs a badge ("Rp"): true for a gift code ("cdk") that the player hasn't opened yet. */
  cdkShowRp(): boolean {
    return !!this.cdkInfo && !this.cdkInfo.cdkey;
  }

  /** Whether the item is a gift code that hasn't expired yet. Returns false if the code has no expiry date. */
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
