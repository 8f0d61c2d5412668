export const soulmateTexts = {
  soulmateWords: {
    meet: '他在{0}，等你去走走',
    next: '再近一些，他会引荐{0}',
    all: '城里的名士，他都引荐过了',
  },
};
