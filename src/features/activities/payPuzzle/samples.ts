export const samples = { SoulmateDressTetryonDialog: () => [2, 400201] };
