import { GameConfig } from '#framework/config/GameConfig';
import { settings } from '#framework/config/settings';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { ViewMgr } from '#framework/view/ViewMgr';
import { AccountDialog } from '../login/view/AccountDialog';
import { Bridge } from './Bridge';
import { md5 } from './md5';
import { type Message, type PayOrder, type Reply, SdkPlatform } from './SdkPlatform';

/** A plain page, for development and testing: accounts with a password, and payments that nobody pays. */
export class SdkForTest extends SdkPlatform {
  private bridge: Bridge | null = null;

  /** Also where testers play in a shell: that still hears what it is told. */
  override initBridge(): void {
    const { nativeRuntime } = globalThis;
    if (nativeRuntime?.configuration) this.bridge = new Bridge(nativeRuntime);
  }

  override sendMessageToPlatform(message: Message, callback: Reply): void {
    this.bridge?.ask('sendMessageToPlatform', message, callback);
  }

  override login(_params: object, callback: Reply): void {
    ViewMgr.it.push(AccountDialog, callback);
  }

  override openCustomerService(): void {
    ViewMgr.it.push('KefuMediator');
  }

  /** Tells the payment service that the order was paid. The goods come with the game server's broadcast. */
  override recharge(order: PayOrder): void {
    const { sandboxEnable, payCheckCallUrl = '' } = GameConfig.gameConfig();
    const { sandboxKey } = settings;
    if (Number.parseInt(String(sandboxEnable), 10) === 0 || !sandboxKey) return;
    const { amount, serverId, playerId, custom } = this.getPayInfo(order);
    const orderId = order.gameOrderId;
    const signed = `serverId=${serverId}&playerId=${playerId}&orderId=${orderId}&gameAppKey=${sandboxKey}`;
    const payment = { currency: 'CNY', orderId, payAmount: amount, serverId, playerId, custom };
    GameLog.info('sandbox payment', orderId);
    Http.post(payCheckCallUrl, { ...payment, serverSign: md5(signed) }).catch(() => {
      GameLog.error('the payment service does not answer:', orderId);
      gameHooks.showTips(Language.networkFailed);
    });
  }
}
