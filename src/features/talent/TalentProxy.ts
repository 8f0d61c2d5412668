import type { eAttributeType } from '#framework/enums/talents';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { SocketMgr } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdTalentInfoVO, CmdTalentPowerBC } from '#protocol/net';
import { TalentFightUtil } from '../fight/TalentFightUtil';

interface Strength {
  readonly power: number;
  readonly attributes: ReadonlyMap<number, number>;
}

/** The player's partners: so far who they are and what they are worth. */
export class TalentProxy extends BaseProxy {
  static override readonly NAME: string = 'TalentProxy';

  static get re(): TalentProxy {
    return proxyOf(this);
  }

  /** As the server last sent it. */
  serverTotalPower = 0;
  private readonly talents = new Map<number, Body<CmdTalentInfoVO>>();
  private readonly strengths = new Map<number, Strength>();

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.TalentPowerBc, this, this.onPower);
  }

  override clear(): void {
    this.serverTotalPower = 0;
    this.talents.clear();
    this.strengths.clear();
    TalentFightUtil.dispose();
  }

  async sendTalentList(): Promise<void> {
    const { talentInfo } = await SocketMgr.it.send(CmdCode.TalentList);
    this.talents.clear();
    for (const talent of talentInfo) this.talents.set(talent.talentRefId ?? 0, talent);
  }

  private onPower({ power, talentPowers }: CmdTalentPowerBC): void {
    this.serverTotalPower = longToNumber(power);
    for (const { talentRefId, power: own, attr } of talentPowers) {
      const attributes = new Map(attr.map(({ attr: type, value }) => [type ?? 0, Number(value ?? 0)]));
      this.strengths.set(talentRefId ?? 0, { power: longToNumber(own), attributes });
    }
    EventCenter.eventAll(CmdCode.TalentPowerBc);
  }

  getTalentInfoVO(id: number): Body<CmdTalentInfoVO> | null {
    return this.talents.get(id) ?? null;
  }

  get talentInfoVOs(): Body<CmdTalentInfoVO>[] {
    return [...this.talents.values()];
  }

  /** Those of the battle line-up, or the others. */
  getTypeTalentInfoVOs1(onBattle: boolean): Body<CmdTalentInfoVO>[] {
    return this.talentInfoVOs.filter((talent) => (talent.onBattle ?? false) === onBattle);
  }

  getTalentPower(id: number): number {
    return this.strengths.get(id)?.power ?? 0;
  }

  getAttrs(id: number, type: eAttributeType): number {
    return this.strengths.get(id)?.attributes.get(type) ?? 0;
  }
}
