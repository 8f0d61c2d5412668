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

/** Who is offered a service of her own. */
export class CustomerProxy extends StateProxy<Offers> {
  static override readonly NAME: string = 'CustomerProxy';
  declare static readonly re: CustomerProxy;

  protected fresh(): Offers {
    return { vip: false };
  }

  override onRegister(): void {
    AppFacade.it.listen(this, onAny([NotifyName.OPEN_GAME_VIEW, NotifyName.RECHARGE_CHANGE], this.checkVipCustomer));
  }

  /** Once offered, it stays until she leaves. */
  get showVipCustomer(): boolean {
    return this.state.vip;
  }

  /** A service for everybody has no icon of its own so far. */
  readonly showCustomer = false;

  checkVipCustomer(): void {
    const { channelJsonConfigs } = GameConfig.gameConfig();
    if (this.state.vip || !channelJsonConfigs || !isVipCustomer(channelJsonConfigs)) return;
    this.state.vip = true;
    AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
  }

  /** She has not seen yet that it is there. */
  hasVipCustomerRp(): boolean {
    return this.showVipCustomer && !PlayerProxy.re.getTempData(TEMP_DATA_KEY.VIP_CUSTOMER_SHOW);
  }
}

/** Charged enough, and on the right server, channel and package, as far as those are named. */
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
