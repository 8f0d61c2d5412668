import { clock } from '#engine/Clock';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  type CmdDesignationInfo,
  type CmdPlayerPersonality,
  CmdPlayerPersonalityType,
  type CmdSectionRecordReqMsg,
  type DataNameInfo,
  type NewPlayerPersonality,
} from '#protocol/net';
import { dataHooks } from '../hooks';
import { type DesignationRef, DesignationRefMgr } from '../ref/tables/PlayerRefs';
import { attributeValue } from './attributes';
import { GlobalData } from './GlobalData';
import { wornPersonalityId } from './PlayerData';
import { personalCtrl } from './personalCtrl';

const { avatar, avatarFrame, chatBubble, designation } = CmdPlayerPersonalityType;

const TITLE_ATTRIBUTES = ['minAtk', 'maxAtk', 'minHp', 'maxHp', 'operate'] as const;
export type TitleAttributes = Record<(typeof TITLE_ATTRIBUTES)[number], [value: number, ratio: number]>;

/** Player data outside `PlayerData`: titles, new avatars, attributes, and texts that the client saves on the server. */
export class PlayerProxy extends BaseProxy {
  static override readonly NAME: string = 'PlayerProxy';
  declare static readonly re: PlayerProxy;
  static readonly FREE_RENAME_COUNT = 1;

  homeName = '';
  /** Null until the server has sent the titles. */
  designationList: CmdDesignationInfo[] | null = null;
  /** Ids of avatars, avatar frames, chat bubbles and titles that the player hasn't looked at yet, by type. */
  private newPersonality: NewPlayerPersonality[] | null = null;
  private readonly tempData = new Map<string, unknown>();
  private readonly attributes = new Map<string, unknown>();

  override onRegister(): void {
    handleBroadcast(CmdCode.PlayerBc, this, ({ attr }) => GlobalData.player.update(attr));
    handleBroadcast(CmdCode.PlayerKick, this, ({ type }) => this.onKick(type));
    handleBroadcast(CmdCode.DesignationNewBc, this, ({ info }) => this.onNewTitles(info));
    // Take off a title that has expired.
    SocketMgr.it.on(CmdCode.DesignationOverBc, this, ({ refId }) => {
      if (this.isWearPersonality(designation, refId)) GlobalData.player.setPersonality({ type: designation, refId: 0 });
    });
    // Reload the titles before notifying listeners: these broadcasts don't contain the title's new state.
    for (const code of [CmdCode.DesignationOverBc, CmdCode.DesignationChangeBc] as const) {
      SocketMgr.it.on(code, this, async (message) => {
        await this.requestDesignationList();
        AppFacade.it.tell(code, message);
      });
    }
    handleBroadcast(CmdCode.NewPlayerPersonalityBc, this, ({ newPersonality }) =>
      this.onNewPersonality(newPersonality),
    );
    AppFacade.it.listen(this, { [NotifyName.FENG_HAO]: () => this.onKick(1) });
  }

  override clear(): void {
    clock.clearAll(this);
    this.homeName = '';
    this.designationList = null;
    this.newPersonality = null;
    this.tempData.clear();
    this.attributes.clear();
  }

  private onKick(type: number): void {
    GlobalData.isKick = true;
    dataHooks.kicked(type, { 0: Language.p26, 1: Language.p27 }[type] ?? null);
  }

  /** Puts on an avatar, avatar frame, chat bubble or title. `refId` 0 takes off the current one. */
  requestChangePlayerPersonality = (type: CmdPlayerPersonalityType, refId: number) =>
    request(CmdCode.ChangePlayerPersonality, { playerPersonality: { type, refId } }, ({ playerPersonality }) => {
      if (playerPersonality) GlobalData.player.setPersonality(playerPersonality);
    });

  requestNewPlayerPersonality = () =>
    request(CmdCode.NewPlayerPersonality, null, ({ newPersonality }) => {
      this.newPersonality = newPersonality;
      personalCtrl.check();
    });

  /** Marks all new avatars, frames, chat bubbles or titles as seen, depending on `type`. `id` has no effect. */
  requestClickNewPlayerPersonality = (type: CmdPlayerPersonalityType, id = 0) =>
    request(
      CmdCode.ClickNewPlayerPersonality,
      { personality: [{ type, newPersonality: [id] }] },
      ({ newPersonality }) => {
        this.newPersonality = newPersonality;
        personalCtrl.check();
      },
    );

  private onNewPersonality(news: readonly NewPlayerPersonality[]): void {
    if (!this.newPersonality) return;
    for (const { type, newPersonality } of news) this.newIdsOf(type)?.push(...newPersonality);
    personalCtrl.check();
  }

  private newIdsOf(type: CmdPlayerPersonalityType): number[] | undefined {
    return this.newPersonality?.find((entry) => entry.type === type)?.newPersonality;
  }

  isNewPersonality(): boolean {
    return [avatar, avatarFrame, chatBubble].some((type) => this.isNewPersonalityByType(type));
  }

  isNewPersonalityByType(type: CmdPlayerPersonalityType): boolean {
    return (this.newIdsOf(type)?.length ?? 0) > 0;
  }

  isNewPersonalityById(type: CmdPlayerPersonalityType, id: number): boolean {
    return this.newIdsOf(type)?.includes(id) ?? false;
  }

  isNewTitle(): boolean {
    return this.isNewPersonalityByType(designation);
  }

  isNewTitleById(id: number): boolean {
    return this.isNewPersonalityById(designation, id);
  }

  getPersonalityId(list: readonly MessageBody<CmdPlayerPersonality>[], type: CmdPlayerPersonalityType): number {
    return wornPersonalityId(list, type);
  }

  getMyPersonalityId(type: CmdPlayerPersonalityType): number {
    return wornPersonalityId(GlobalData.player.personality, type);
  }

  isWearPersonality(type: CmdPlayerPersonalityType, refId: number): boolean {
    return this.getMyPersonalityId(type) === refId;
  }

  // Titles

  requestDesignationList = () =>
    request(CmdCode.DesignationList, null, ({ info }) => {
      this.designationList = info;
    });

  requestActiveDesignation(refId: number): Promise<unknown> {
    const before = dataHooks.totalProfit();
    return request(CmdCode.ActiveDesignation, { refId }, ({ info }) => {
      const titles = this.designationList;
      if (info && titles) this.designationList = titles.map((title) => (title.refId === info.refId ? info : title));
      clock.once(300, this, () => {
        AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
        AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE_TIP, [before, dataHooks.totalProfit()]);
      });
      personalCtrl.check();
    });
  }

  private onNewTitles(titles: readonly CmdDesignationInfo[]): void {
    if (!this.designationList) return;
    for (const title of titles) {
      const known = this.getDesignationInfo(title.refId);
      if (known) known.days += title.days;
      else this.designationList.push(title);
    }
    personalCtrl.check();
  }

  getDesignationInfo(refId: number): CmdDesignationInfo | null {
    return this.designationList?.find((title) => title.refId === refId) ?? null;
  }

  hasDesignation(refId: number): boolean {
    return this.getDesignationInfo(refId) !== null;
  }

  /** Formats how long a title is valid: the expiry date if the title is active, otherwise the number of days. */
  getTitleTimeLimitStr(refId: number): string {
    const row = DesignationRefMgr.it.getDesignationRefById(refId);
    if (!row) return '';
    const title = this.getDesignationInfo(refId);
    if (title?.active) {
      const end = longToNumber(title.overTime);
      return end > 0 ? TimerUtils.timeFormat(end) : Language.p517;
    }
    const days = title ? title.days : row.validDays;
    return days > 0 ? days + Language.p71 : Language.p517;
  }

  /** Sum of the attributes of all active titles. */
  getTitleTotalAttribution(): TitleAttributes {
    const rows = (this.designationList ?? [])
      .filter((title) => title.active)
      .flatMap((title) => DesignationRefMgr.it.getDesignationRefById(title.refId) ?? []);
    const sum = (name: keyof TitleAttributes, at: 0 | 1): number =>
      rows.reduce((total, row: DesignationRef) => total + (row[name][at] ?? 0), 0);
    return Object.fromEntries(TITLE_ATTRIBUTES.map((name) => [name, [sum(name, 0), sum(name, 1)]])) as TitleAttributes;
  }

  /** Saves the player's progress in a story dialogue. */
  sendSectionRecordReqMsg = (record: MessageBody<CmdSectionRecordReqMsg>) => request(CmdCode.SectionRecord, record);

  // Texts that features save on the server by name, called `TempData` in messages

  sendPlayerGetTempData = (dataName: string) =>
    request(CmdCode.PlayerGetTempData, { playerId: GlobalData.player.playerId, dataName }, ({ data }) =>
      this.savePlayerTempData2Local(data),
    );

  sendPlayerSaveTempData(dataName: string, text: string): Promise<unknown> {
    const data = { dataName, data: text };
    return request(CmdCode.PlayerSaveTempData, { data }, () => this.savePlayerTempData2Local(data));
  }

  private savePlayerTempData2Local(info: MessageBody<DataNameInfo> | null): void {
    if (info?.dataName) this.setTempData(info.dataName, info.data);
  }

  getTempData<T = string>(key: string): T | undefined {
    return this.tempData.get(key) as T | undefined;
  }

  /** Whether the value that was saved under `key` is a timestamp of today, in milliseconds. */
  isTempDataOfToday = (key: string): boolean => TimerUtils.isToday(Number(this.getTempData(key)) || 0);

  /** Keeps a value in the client's memory until logout. `sendPlayerSaveTempData` also saves it on the server. */
  setTempData(key: string, value: unknown): void {
    this.tempData.set(key, value);
  }

  // Attributes, name, home and gift codes

  async sendPlayerGetAttrs(): Promise<void> {
    const { attr } = await SocketMgr.it.send(CmdCode.PlayerGetAttrs);
    for (const attribute of attr) this.attributes.set(attribute.key, attributeValue(attribute));
  }

  /** Value by `PlayerAttrType`, such as the number of name changes. Loaded by `sendPlayerGetAttrs`. */
  getAttr(key: string): number | undefined {
    const value = this.attributes.get(key);
    return value === undefined ? undefined : Number(value);
  }

  playerRename = (nickname: string, newNickname: string) =>
    request(CmdCode.PlayerRename, { nickname, newNickname, isCheckNickname: false }, () => {
      GlobalData.player.nickname = newNickname;
    });

  requestPlayerMansionInfo = () =>
    request(CmdCode.PlayerMansionInfo, null, ({ homeName }) => {
      this.homeName = homeName;
    });

  /** Loads the name of the player's home. Called when the home view opens. */
  sendEnterMansion = () => this.requestPlayerMansionInfo();

  sendPlayerMansionSave = (homeName: string) =>
    request(CmdCode.PlayerMansionSave, { homeName }, (answer) => {
      this.homeName = answer.homeName;
    });

  async sendUserCDKey(cdkey: string): Promise<void> {
    await SocketMgr.it.send(CmdCode.PlayerUseCdKey, { cdkey });
  }
}
