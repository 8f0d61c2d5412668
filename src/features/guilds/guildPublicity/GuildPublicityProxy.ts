import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { Minute, Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { StateProxy } from '#framework/facade/StateProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  type CmdGuildPublicityHallVO,
  CmdGuildPublicityInfoRspMsg,
  type CmdGuildPublicityVO,
  CmdPlayerGuildPublicityType,
  type CmdPlayerGuildPublicityVO,
} from '#protocol/net';
import { GuildPublicityConfigRefMgr, type GuildPublicityRef, GuildPublicityRefMgr } from './GuildPublicityRefs';
import { GuildPublicityState, publicityState } from './PublicityRules';

const {
  GuildPublicityType_None: none,
  GuildPublicityType_Single: single,
  GuildPublicityType_Coop: coop,
} = CmdPlayerGuildPublicityType;

interface State {
  guild: CmdGuildPublicityVO | null;
  player: CmdPlayerGuildPublicityVO | null;
  /** Guild members who are looking for a partner. */
  hall: readonly CmdGuildPublicityHallVO[];
  /** Time of the last invitation that the player sent. Its cooldown continues after a change of guild. */
  lastInvitation: number;
}

/** Daily publicity campaign of the guild: members share a task and make trips, alone or with a partner. */
export class GuildPublicityProxy extends StateProxy<State> {
  static override readonly NAME: string = 'GuildPublicityProxy';
  declare static readonly re: GuildPublicityProxy;

  protected fresh(): State {
    return { guild: null, player: null, hall: [], lastInvitation: 0 };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.GuildPublicityInfoChangeBc, this, ({ guildInfo }) => this.keep({ guild: guildInfo }));
    handleBroadcast(CmdCode.PlayerGuildPublicityInfoBc, this, ({ playerInfo }) => this.keep({ player: playerInfo }));
    AppFacade.it.listen(
      this,
      onAny([CmdCode.GuildInfo, CmdCode.GuildExit], () => void this.sendGuildPublicityInfo()),
    );
  }

  override async dealOClock(): Promise<void> {
    await this.sendGuildPublicityInfo();
    // Refresh the list of members who are looking for a partner: the server resets it at midnight.
    if (this.state.hall.length > 0) await this.sendGuildPublicityHallInfo();
  }

  private keep(news: Partial<State>): void {
    Object.assign(this.state, news);
  }

  get guildPublicityInfo(): CmdGuildPublicityVO | null {
    return this.state.guild;
  }
  get playerGuildPublicityInfo(): CmdPlayerGuildPublicityVO | null {
    return this.state.player;
  }
  get hallInfos(): readonly CmdGuildPublicityHallVO[] {
    return this.state.hall;
  }

  /** Today's publicity task of the guild. */
  get task(): GuildPublicityRef | null {
    const { guild } = this.state;
    return guild && GuildPublicityRefMgr.it.getGuildPublicityRef(guild.publicityId);
  }
  get progress(): number {
    return longToNumber(this.state.guild?.progress);
  }
  get guildPublicityState(): GuildPublicityState {
    return publicityState(this.progress, this.task?.count, this.state.player);
  }

  private isOf = (type: CmdPlayerGuildPublicityType): boolean => this.state.player?.type === type;
  isGuildPublicityTypeNone = (): boolean => this.isOf(none);
  isGuildPublicityTypeSingle = (): boolean => this.isOf(single);
  isGuildPublicityTypeCoop = (): boolean => this.isOf(coop);
  hasCoopPlayer = (): boolean => (this.state.player?.coopPlayer?.playerId ?? 0) > 0;

  get freeCount(): number {
    return GuildPublicityConfigRefMgr.it.getGuildPublicityConfig()?.freeCount ?? 0;
  }
  hasFreeCount = (): boolean => this.state.player !== null && this.state.player.freeUseCount < this.freeCount;

  /** Whether the player has publicity trips left: free ones, or paid ones that the player can afford. */
  hasCount(): boolean {
    const config = GuildPublicityConfigRefMgr.it.getGuildPublicityConfig();
    if (!config) return false;
    if (this.hasFreeCount()) return true;
    if (ItemUtils.getResItemNum(config.costItemId) <= 0) return false;
    const guildId = longToNumber(this.state.player?.publicityGuildId);
    if (guildId !== 0 && guildId !== GlobalData.player.guildId) return false;
    const [cost] = this.cost;
    return cost !== undefined && ItemUtils.getResItemNum(cost.itemRefId) >= cost.count;
  }

  /** Price of a publicity trip after the free ones are used up. */
  get cost() {
    const { task } = this;
    return ItemUtils.design2itemList(this.isGuildPublicityTypeSingle() ? task?.singleCost : task?.coopCost);
  }

  async sendGuildPublicityInfo(): Promise<void> {
    if (GlobalData.player.guildId > 0) {
      await request(CmdCode.GuildPublicityInfo, null, ({ guildInfo, playerInfo }) =>
        this.keep({ guild: guildInfo, player: playerInfo }),
      );
      return;
    }
    this.keep({ guild: null, player: null, hall: [] });
    AppFacade.it.tell(CmdCode.GuildPublicityInfo, new CmdGuildPublicityInfoRspMsg());
  }

  /** Sets how the player takes part: alone, or with a partner. With a partner, also invites the guild's members. */
  async sendGuildPublicityTypeChoose(type: CmdPlayerGuildPublicityType): Promise<void> {
    await request(CmdCode.GuildPublicityTypeChoose, { type }, ({ playerInfo }) => this.keep({ player: playerInfo }));
    if (type === coop) await this.invited();
  }

  /** Makes a publicity trip or, with `isOneKey`, all free ones (once these are used up, all affordable ones). */
  sendGuildPublicityStart = (isOneKey: boolean) =>
    request(CmdCode.GuildPublicityStart, { isOneKey }, ({ guildInfo, playerInfo }) =>
      this.keep({ guild: guildInfo, player: playerInfo }),
    );

  /** Teams up with a guild member who is looking for a partner. */
  async sendGuildPublicityCoChoose(targetId: number): Promise<void> {
    if (this.canPair())
      await request(CmdCode.GuildPublicityCoChoose, { targetId }, ({ playerInfo }) =>
        this.keep({ player: playerInfo }),
      );
  }

  /** Returns whether the player can still team up with a partner. If not, shows a message with the reason. */
  canPair(): boolean {
    const { guildPublicityState: state } = this;
    if (state === GuildPublicityState.FINISH) gameHooks.showTips(Language.z40);
    else if (state !== GuildPublicityState.NO_START) gameHooks.showTips(Language.z41);
    return state === GuildPublicityState.NO_START;
  }

  async sendGuildPublicityInvite(): Promise<void> {
    const pause = (GuildPublicityConfigRefMgr.it.getGuildPublicityConfig()?.inviteCD ?? 0) * Second;
    const left = this.state.lastInvitation + pause - TimerUtils.serverTime;
    if (left > 0) {
      gameHooks.showTips(StringUtil.format(Language.z44, TimerUtils.leftTimer(left % Minute, 'ss')));
      return;
    }
    await request(CmdCode.GuildPublicityInvite);
    await this.invited();
  }

  private async invited(): Promise<void> {
    this.keep({ lastInvitation: TimerUtils.serverTime });
    gameHooks.showTips(Language.z22);
    await this.sendGuildPublicityHallInfo();
  }

  async sendGuildPublicityInviteCancel(): Promise<void> {
    await request(CmdCode.GuildPublicityInviteCancel);
    await this.sendGuildPublicityHallInfo();
  }

  sendGuildPublicityHallInfo = () =>
    request(CmdCode.GuildPublicityHallInfo, null, ({ infos }) => this.keep({ hall: infos }));
}
