import { Bridge } from './Bridge';
import {
  type PayOrder,
  type PlatformMessage,
  type PlatformOperation,
  type ReplyCallback,
  SDK_DIY_TYPE,
  type SdkInfoSubmitType,
  SdkPlatform,
} from './SdkPlatform';

/** Platform layer of the native app. Passes requests to the shell through its bridge. */
export class SdkForNative extends SdkPlatform {
  private bridge!: Bridge;

  // Each of these functions calls the shell's method with the given name.
  override readonly login = this.by('login');
  override readonly logout = this.by('logout');
  override readonly switchUser = this.by('switchUser');
  override readonly enterServer = this.by('enterServer');
  override readonly exitServer = this.by('exitServer');
  override readonly enterPlatform = this.by('enterBBS');
  override readonly authorize = this.by('authorize');
  override readonly enterShareAndFeed = this.by('enterShareAndFeed');
  override readonly sendToDesktop = this.by('sendToDesktop');
  override readonly ratedApp = this.by('ratedApp');
  override readonly enterInvite = this.by<string>('enterInvite');
  override readonly sendMessageToPlatform = this.by<PlatformMessage>('sendMessageToPlatform');
  override readonly bindMobile = this.by('sendMessageToPlatform');

  override initBridge(): void {
    this.bridge = new Bridge(globalThis.nativeRuntime!);
  }

  /** Starts the shell's SDK. Calls `callback` at once, because the login doesn't need the shell's reply. */
  override init(params: object, callback: ReplyCallback): void {
    this.bridge.ask('init', params, () => {});
    callback(true);
  }

  override recharge(order: PayOrder, callback: ReplyCallback): void {
    this.bridge.ask('pay', this.getPayInfo(order), callback);
  }

  override submitPlayerData(callType: SdkInfoSubmitType): void {
    const player = this.getPlayerInfo();
    if (Number(player.roleId)) this.bridge.tell('sendGameStatics', { ...player, callType });
  }

  override getAuthCode({ mobile }: { readonly mobile?: string }, callback: ReplyCallback): void {
    this.bridge.ask('sendMessageToPlatform', { mobile, diyType: SDK_DIY_TYPE.AuthCode }, callback);
  }

  override bindMobileCheck(callback: ReplyCallback): void {
    this.bridge.ask('sendMessageToPlatform', { diyType: SDK_DIY_TYPE.BIND_PHONE_CHECK }, callback);
  }

  override openCustomerService(): void {
    this.sendMessageToPlatform({ type: 'OPEN_KE_FU' }, () => {});
  }

  override recordActionToPlatform(params: object): void {
    this.bridge.ask('refreshToken', params, () => {});
  }

  override watchAD(callback: ReplyCallback): void {
    this.bridge.ask('watchAD', {}, callback);
  }

  override isOpenAD(): boolean {
    return this.areAdsOpen;
  }

  override copy(text: string, callback: ReplyCallback): void {
    this.bridge.ask('copy', JSON.stringify(text), callback);
  }

  private by<P extends object | string | null = object | null>(method: string): PlatformOperation<P> {
    return (params, callback) => this.bridge.ask(method, params, callback);
  }
}
