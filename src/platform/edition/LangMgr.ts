import { hooks } from '#engine/hooks';
import { loader } from '#engine/load/Loader';
import { GameConfig } from '#framework/config/GameConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { ELangType } from '#framework/enums/ELangType';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { load } from '#framework/util/load';
import { LogEvent } from '../log/LogEvent';
import { applyTranslation, LanguageKr, LanguageVn } from './languages';

/** Language of each edition that supports only one. The page address can't change the language there. */
const LANGUAGE_OF: Partial<Record<typeof GameConfig.websiteType, string>> = {
  external_test_kr: ELangType.KR,
  release_kr: ELangType.KR,
  external_test_vn: ELangType.VN,
  release_vn: ELangType.VN,
};

export class LangMgr {
  static get it(): LangMgr {
    return singleton(this);
  }

  /** Sets the language of the game. Call this once at start-up. */
  init(): void {
    const asked = WindowMgr.ins().urlParams.langType;
    Global.langType = LANGUAGE_OF[GameConfig.websiteType] ?? (asked || ELangType.CN);
    if (this.isLangTypeKr()) applyTranslation(LanguageKr);
    if (this.isLangTypeVn()) applyTranslation(LanguageVn);
    GameLog.info('language', Global.langType);
    // While the platform reviews the game, the text "recharge" is shown as "exchange".
    hooks.replaceText = (text) => (Global.isAudit && text === Language.p298 ? Language.p351 : text);
  }

  isLangTypeKr(): boolean {
    return Global.langType === ELangType.KR;
  }

  isLangTypeVn(): boolean {
    return Global.langType === ELangType.VN;
  }

  /**
   * Replaces resource files with their versions for a language. `resCfg.json` in the language's folder lists these
   * files.
   */
  async setLangResCfg(language = Global.langType): Promise<void> {
    const list = `${language}/resCfg.json`;
    const { versions } = loader;
    if (language === ELangType.CN || !versions[list]) return;
    const names = Object.values((await load<Record<string, string>>(list)) ?? {});
    const own = names.map((name) => [name, loader.nameOf(`${language}/${name}`)]);
    loader.versions = { ...versions, ...Object.fromEntries(own) };
  }

  getLangUIJsonName(lang = Global.langType): string {
    return lang === ELangType.CN ? 'ui.json' : `${lang}_ui.json`;
  }

  /** Requests the language that was saved for this device. */
  getLang(): Promise<unknown> {
    return this.ask('client/get.do', {});
  }

  /** Saves the language for this device. Doesn't change the running game. */
  setLang(lang: string): Promise<unknown> {
    return this.ask('client/add.do', { configKey: 'langType', configValue: lang });
  }

  private ask(path: string, fields: object): Promise<unknown> {
    const { deviceId } = LogEvent.getDeviceParams();
    return Http.post(`${GameConfig.gameConfig().bridgeUrl}/${path}`, { deviceId, ...fields });
  }
}
