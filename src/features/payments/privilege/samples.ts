export const samples = {
  PrivilegeMain: () => 2,
  'PrivilegeMain:one': () => 6,
};
