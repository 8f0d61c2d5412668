import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';
import type { WebsiteType } from '#framework/enums/platform';
import { Language } from '#framework/Language';

type Dress<T extends Node = Node> = (node: T) => void;

/** Where editions differ. */
interface Edition {
  /** The player must accept the user's rights before the platform starts. */
  mustAgree: boolean;
  logo: Dress<Image>;
  /** The notice on healthy play. */
  fcm: Dress;
  ageRemind: Dress<Image>;
  /** The row with the agreement's tick box. */
  boxAgreeStatement: Dress;
  /** Permission notice, user agreement, privacy policy. */
  agreeStatementIds: readonly [number, number, number];
}

const hide: Dress = (node) => {
  node.visible = false;
};
const show: Dress = (node) => {
  node.visible = true;
};
const keep: Dress = () => {};

const standard: Edition = {
  mustAgree: false,
  logo: keep,
  fcm: hide,
  ageRemind: hide,
  boxAgreeStatement: hide,
  agreeStatementIds: [1002, 1003, 1004],
};

function logo(place: (node: Image) => void): Dress<Image> {
  return (node) => {
    node.skin = logoOf(WindowMgr.ins().regPackageName);
    place(node);
    node.visible = true;
  };
}

/** The logo of a package, or of one whose name contains it. */
export function logoOf(packageName: string, logos = GameConfig.logoDict): string {
  const name = Object.hasOwn(logos, packageName)
    ? packageName
    : Object.keys(logos).find((key) => packageName && key.includes(packageName));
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
};

const hongKong: Partial<Edition> = {
  logo: logo((node) => {
    node.scale(0.6);
    node.centerX = 10;
    node.top = 15;
  }),
};

const editions: Partial<Record<WebsiteType, Partial<Edition>>> = {
  // Whoever works on the game meets the agreement as most players do, with the scene's own logo.
  internal: { mustAgree: true, fcm: show, boxAgreeStatement: show },
  external_test_tovik: { ...mainland, mustAgree: false },
  release_tovik: mainland,
  release_tovik_ios: mainland,
  external_test_fenwit: hongKong,
  release_fenwit: hongKong,
};

/** Shows each thing as this edition wants it. */
export class Localization {
  private static edition = standard;

  /** Once the address has told the edition, before the login shows. */
  static init(): void {
    const own = editions[GameConfig.websiteType];
    Localization.edition = { ...standard, ...own };
    // The mini-game host has asked for the player's consent itself.
    if (host.isMiniGame) Localization.edition.mustAgree = false;
    if (own === hongKong) {
      Language.local_money_signal = Language.dollar_signal;
      Language.local_money_name = Language.dollar_name;
    }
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

  /** The licence numbers of the first package whose name is part of this one's. */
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

  /** The title of a daily recharge goal, in three parts. */
  static getLocalRechargeActivityTitle(target: number): string[] {
    return [Language.p76, String(target), Language.x6];
  }
}

type Isbn = Readonly<Record<'txtIsbn1' | 'txtIsbn2', string>>;

export function isbnOf(
  packageName: string,
  table: Readonly<Record<string, unknown>> = GameConfig.isbnDict,
): Isbn | undefined {
  const key = Object.keys(table).find((name) => name && packageName.includes(name) && table[name]);
  return key === undefined ? undefined : (table[key] as Isbn);
}
