import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { WebsiteType } from '#framework/config/deployments';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';
import { PlatformType } from '#framework/enums/platform';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { SdkPlatform } from '../sdk/SdkPlatform';

type NodeSetup<T extends Node = Node> = (node: T) => void;

/**
 * Differences between editions of the game, such as those for other countries. `NodeSetup` functions show, hide or
 * place a node of a view.
 */
interface Edition {
  /** Whether the player must accept the notice on user rights before the platform SDK starts. */
  mustAgree: boolean;
  logo: NodeSetup<Image>;
  /** Health notice at the bottom of the login view, which advises players to play in moderation. */
  fcm: NodeSetup;
  ageRemind: NodeSetup<Image>;
  /** Row with the checkbox for the user agreement. */
  boxAgreeStatement: NodeSetup;
  /** Account button. Always visible in a browser, where it is the only way to change the account. */
  account: NodeSetup;
  /** Customer service button in the main city. */
  mainCityKefu: NodeSetup;
  /** Ids of the legal documents: permission notice, user agreement, privacy policy. */
  agreeStatementIds: readonly [number, number, number];
  /** Whether iOS players of the mini-game see a notice before each purchase that they leave the game to pay. */
  paysElsewhere: boolean;
  /** Converts the VIP experience missing for the next VIP level to the number that this edition shows. */
  rechargeVipExp(missing: number): number;
}

/** Ids of the legal documents for the `example.plumlane` packages, in the order of `agreeStatementIds`. */
const PLUMLANE_DOCUMENTS = [1010, 1008, 1009] as const;
const AGREEMENTS: Readonly<Record<string, Edition['agreeStatementIds']>> = {
  'example.plumlane.mini': PLUMLANE_DOCUMENTS,
  'example.plumlane.android': PLUMLANE_DOCUMENTS,
  'example.plumlane.ios': PLUMLANE_DOCUMENTS,
  'example.plumstreet.ios': [1007, 1005, 1006],
};

const hide: NodeSetup = (node) => {
  node.visible = false;
};
const show: NodeSetup = (node) => {
  node.visible = true;
};
const leaveUnchanged: NodeSetup = () => {};
/** Shows the customer service button, unless the edition is under review or has no service page. */
const showKefu: NodeSetup = (node) => {
  node.visible = !Global.isAudit && !!GameConfig.gameConfig().channelJsonConfigs?.kefuUrl;
};

const standard: Edition = {
  mustAgree: false,
  logo: leaveUnchanged,
  fcm: hide,
  ageRemind: hide,
  boxAgreeStatement: hide,
  account: hide,
  mainCityKefu: hide,
  agreeStatementIds: [1002, 1003, 1004],
  paysElsewhere: false,
  rechargeVipExp: (missing) => missing,
};

function logo(place: (node: Image) => void): NodeSetup<Image> {
  return (node) => {
    node.skin = logoOf(WindowMgr.ins().regPackageName);
    place(node);
    node.visible = true;
  };
}

/**
 * Path of an app package's logo: the entry with that name, or else the first entry whose key contains the name. Without
 * a name, as in a browser, returns the first logo.
 */
function logoOf(packageName: string, logos = GameConfig.logoDict): string {
  const name = Object.hasOwn(logos, packageName)
    ? packageName
    : Object.keys(logos).find((key) => key.includes(packageName));
  return name === undefined ? '' : logos[name]!;
}

const mainland: Partial<Edition> = {
  mustAgree: true,
  logo: logo((node) => {
    node.scale(0.8);
    node.centerX = 0;
    node.top = 100;
  }),
  fcm: show,
  ageRemind(node) {
    node.skin = 'ui/preLoad/ageRemind.png';
    node.visible = true;
  },
  boxAgreeStatement: show,
  mainCityKefu: showKefu,
  paysElsewhere: true,
};

const hongKong: Partial<Edition> = {
  logo: logo((node) => {
    node.scale(0.6);
    node.centerX = 10;
    node.top = 15;
  }),
  account: show,
};

const editions: Partial<Record<WebsiteType, Partial<Edition>>> = {
  // Like the mainland edition, but with the default logo, and without the notices about age and payment.
  internal: { mustAgree: true, fcm: show, boxAgreeStatement: show, mainCityKefu: showKefu },
  external_test_tovik: { ...mainland, mustAgree: false },
  release_tovik: mainland,
  release_tovik_ios: mainland,
  external_test_fenwit: hongKong,
  release_fenwit: hongKong,
};

/** Adapts views to the game's edition: logo, agreements, notices and buttons. `LangMgr` sets the language. */
export class Localization {
  private static edition = standard;

  /**
   * Selects the edition. Call this after the edition has been read from the page address, and before the login view
   * opens.
   */
  static init(): void {
    const own = editions[GameConfig.websiteType];
    Localization.edition = { ...standard, ...own };
    Localization.initAgreeStatementIds(GameConfig.channelPackage);
    const isOnIOS = host.isMiniGame && Global.platformName === PlatformType.IOS;
    Global.showPayTips = isOnIOS && Localization.edition.paysElsewhere;
    // The mini-game host has already asked for consent.
    if (host.isMiniGame) Localization.edition.mustAgree = false;
    if (own === hongKong) {
      Language.local_money_signal = Language.dollar_signal;
      Language.local_money_name = Language.dollar_name;
    }
  }

  static initAgreeStatementIds(channelPackage: string): void {
    const { edition } = Localization;
    edition.agreeStatementIds = AGREEMENTS[channelPackage] ?? edition.agreeStatementIds;
  }

  static get mustAgree(): boolean {
    return Localization.edition.mustAgree;
  }

  static showLogo(node: Image): void {
    Localization.edition.logo(node);
  }

  static showFcmTips(node: Node): void {
    Localization.edition.fcm(node);
  }

  static showAgeRemind(node: Image): void {
    Localization.edition.ageRemind(node);
  }

  static showBoxAgreeStatement(node: Node): void {
    Localization.edition.boxAgreeStatement(node);
  }

  static showAccount(node: Node): void {
    if (host.isMiniGame || SdkPlatform.isNative) Localization.edition.account(node);
    else show(node);
  }

  static showMainCityKefu(node: Node): void {
    Localization.edition.mainCityKefu(node);
  }

  /** Shows the licence numbers (ISBN) of the installed package, or hides the node if the package has none. */
  static showISBN(node: Node): void {
    const lines = isbnOf(WindowMgr.ins().regPackageName);
    node.visible = !!lines;
    for (const [name, text] of Object.entries(lines ?? {})) {
      const label = node.getChildByName(name) as Label | null;
      if (label && text) label.text = text;
    }
  }

  static getAgreeStatement0(): number {
    return Localization.edition.agreeStatementIds[0];
  }

  static getAgreeStatement1(): number {
    return Localization.edition.agreeStatementIds[1];
  }

  static getAgreeStatement2(): number {
    return Localization.edition.agreeStatementIds[2];
  }

  /** Title of a daily recharge goal in three parts: the text before the amount, the amount, and the currency. */
  static getLocalRechargeActivityTitle(target: number): string[] {
    return [Language.p76, String(target), Language.x6];
  }

  static getLocalRechargeVipExp(missing: number): number {
    return Localization.edition.rechargeVipExp(missing);
  }
}

type Isbn = Readonly<Record<'txtIsbn1' | 'txtIsbn2', string>>;

function isbnOf(packageName: string, table: Readonly<Record<string, unknown>> = GameConfig.isbnDict): Isbn | undefined {
  const key = Object.keys(table).find((name) => name && packageName.includes(name) && table[name]);
  return key === undefined ? undefined : (table[key] as Isbn);
}
