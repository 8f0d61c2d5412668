export const plotTexts = {
  c131: '先听听自己的心意，选一个吧',
};
