import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { type ChannelSettings, GameConfig } from '#framework/config/GameConfig';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { AccountManager } from '#platform/login/AccountManager';

interface Offers {
  vip: boolean;
}

/** Decides whether the player is offered VIP customer service. */
export class CustomerProxy extends StateProxy<Offers> {
  static override readonly NAME: string = 'CustomerProxy';
  declare static readonly re: CustomerProxy;

  protected fresh(): Offers {
    return { vip: false };
  }

  override onRegister(): void {
    AppFacade.it.listen(this, onAny([NotifyName.OPEN_GAME_VIEW, NotifyName.RECHARGE_CHANGE], this.checkVipCustomer));
  }

  /** Whether the player is offered VIP customer service. Once true, this stays true until the logout. */
  get showVipCustomer(): boolean {
    return this.state.vip;
  }

  /** Always false: only VIP customer service has an icon in the main city. */
  readonly showCustomer = false;

  checkVipCustomer(): void {
    const { channelJsonConfigs } = GameConfig.gameConfig();
    if (this.state.vip || !channelJsonConfigs || !isVipCustomer(channelJsonConfigs)) return;
    this.state.vip = true;
    AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
  }

  /** Whether the badge of the VIP customer service is lit: only until the player has opened `VipCustomerView`. */
  hasVipCustomerRp(): boolean {
    return this.showVipCustomer && !PlayerProxy.re.getTempData(TEMP_DATA_KEY.VIP_CUSTOMER_SHOW);
  }
}

/** Whether the player has paid enough, and operators offer VIP customer service on this server and in this app. */
function isVipCustomer(settings: ChannelSettings): boolean {
  const { vipCustomerRecharge, vipCustomerServers, vipCustomerChannel, vipCustomerPackage } = settings;
  const least = Number.parseInt(String(vipCustomerRecharge), 10);
  const isAmong = (list: string | undefined, one: unknown): boolean => !list || list.split(',').includes(String(one));
  return (
    GlobalData.player.cumulativeChargeVipExp >= least &&
    isAmong(vipCustomerServers, AccountManager.it.getLoginServer()?.id) &&
    isAmong(vipCustomerChannel, GameConfig.smallChannelSimpleName) &&
    isAmong(vipCustomerPackage, GameConfig.channelPackage)
  );
}
