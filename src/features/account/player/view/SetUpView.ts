import { GlobalData } from '#data/player/GlobalData';
import { host } from '#framework/config/host';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { AccountManager } from '#platform/login/AccountManager';
import { showVersions } from '#platform/login/view/showVersions';
import { GameMgr } from '#platform/procedure/GameMgr';
import { SetUpViewUI } from '#ui/player/SetUpView';

const SAMPLE_SOUND = '5huodejiangli';

/** Settings: sound volumes, account and version, change of server, logout. */
export class SetUpView extends view(SetUpViewUI) {
  protected override onInitUI(): void {
    const { ui } = this;
    const { nickname, playerId, personality } = GlobalData.player;
    const music = MusicManager.ins();
    ui.rowMusic.bind('musicVolume', 'mutedMusic');
    ui.rowEffects.bind('musicSoundeffects', 'mutedSoundeffectc', () => music.playSound(SAMPLE_SOUND));
    ui.rowVoice.bind('musicVoiceEffects', 'mutedVoiceEffectc', () => music.playVoice(SAMPLE_SOUND));
    // Hide the volume of sound effects in the mini-game host, which doesn't play them.
    ui.rowEffects.visible = !host.isMiniGame;
    ui.viewHead.setData(personality);
    ui.lbName.text = nickname;
    ui.lbServer.text = AccountManager.it.getLoginServer()?.name ?? '';
    ui.lbId.text = playerId;
    showVersions(ui);
    ui.btnCopy.clickHandler = () => GameMgr.it.copyText2Clipboard(`${playerId}`);
    ui.btnServer.clickHandler = () => confirmLogout(Language.changeServer, true);
    ui.btnLogout.clickHandler = () => confirmLogout(Language.logOut, false);
  }
}

function confirmLogout(content: string, keepsAccount: boolean): void {
  const confirm = (): void => {
    Global.isSwitch = true;
    GameMgr.it.forceExitGame(keepsAccount);
  };
  UIHelper.showGameTipsDialog({ content, confirm });
}
