/** Texts that ask the player to confirm a server change or a logout. */
export const settingsTexts = {
  changeServer: '要去别的区看看吗？这里的铺子都替你留着。',
  logOut: '要退出登录吗？伙计们会照看好铺子，随时回来。',
};
