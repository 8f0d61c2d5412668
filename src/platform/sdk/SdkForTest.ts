import { buildSettings } from '#framework/config/buildSettings';
import { GameConfig } from '#framework/config/GameConfig';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { ViewMgr } from '#framework/view/ViewMgr';
import { AccountDialog } from '../login/view/AccountDialog';
import { Bridge } from './Bridge';
import { md5 } from './md5';
import { type PayOrder, type PlatformMessage, type ReplyCallback, SdkPlatform } from './SdkPlatform';

/** Platform layer for browsers, used in development and tests: accounts with a password and simulated payments. */
export class SdkForTest extends SdkPlatform {
  private bridge: Bridge | null = null;

  /** Connects to the native shell if testers use this layer in one. Only `sendMessageToPlatform` needs the shell. */
  override initBridge(): void {
    const { nativeRuntime } = globalThis;
    if (nativeRuntime?.configuration) this.bridge = new Bridge(nativeRuntime);
  }

  override sendMessageToPlatform(message: PlatformMessage, callback: ReplyCallback): void {
    this.bridge?.ask('sendMessageToPlatform', message, callback);
  }

  override login(_params: object, callback: ReplyCallback): void {
    ViewMgr.it.push(AccountDialog, callback);
  }

  override openCustomerService(): void {
    ViewMgr.it.push('KefuMediator');
  }

  /** Simulates a payment: reports the order as paid to the payment service. The game server then delivers the goods. */
  override recharge(order: PayOrder): void {
    const { sandboxEnable, payCheckCallUrl = '' } = GameConfig.gameConfig();
    const { sandboxKey } = buildSettings;
    if (Number.parseInt(String(sandboxEnable), 10) === 0 || !sandboxKey) return;
    const { amount, serverId, playerId, custom } = this.getPayInfo(order);
    const orderId = order.gameOrderId;
    const signed = `serverId=${serverId}&playerId=${playerId}&orderId=${orderId}&gameAppKey=${sandboxKey}`;
    const payment = { currency: 'CNY', orderId, payAmount: amount, serverId, playerId, custom };
    GameLog.info('sandbox payment', orderId);
    Http.post(payCheckCallUrl, { ...payment, serverSign: md5(signed) }).catch(() => {
      GameLog.error('the payment service did not respond, order', orderId);
      gameHooks.showTips(Language.networkFailed);
    });
  }
}
