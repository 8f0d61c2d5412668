export const samples = {
  PetListView: () => [101, () => {}],
};
