import { identityName } from '#data/ref/tables/PlayerRefs';
import { guildJobName } from '#features/guilds/guild/GuildRoles';
import { jobAuthority } from '#features/guilds/guild/GuildRules';
import { GUILD_TAG, identityTagStyle, type TagStyle } from '#framework/enums/chat';
import { ChatIdentityTagItemUI } from '#ui/chat/item/ChatIdentityTagItem';

/** Tag beside a player's name: the social rank or, in the guild chat, the player's job in the guild. */
export class ChatIdentityTagItem extends ChatIdentityTagItemUI {
  setData(identityRefId: number): void {
    const name = identityName(identityRefId);
    this.visible = name !== '';
    this.wear(identityTagStyle(identityRefId), name);
  }

  /** Shows a job in the guild. Hides the tag if the player has left the guild. */
  setJob(job: number): void {
    const tag = GUILD_TAG[jobAuthority(job)];
    this.visible = tag !== undefined;
    if (tag) this.wear(tag, guildJobName(job));
  }

  private wear([picture, outline, width]: TagStyle, name: string): void {
    this.imgBg.skin = picture;
    this.lbName.text = name;
    this.lbName.strokeColor = outline;
    this.width = width;
  }
}
