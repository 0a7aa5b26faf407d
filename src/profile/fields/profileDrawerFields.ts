/** The fields of the profile that are edited in a bottom sheet over the editor. */
export const profileDrawerFields: readonly string[] = [
  'gender',
  'birth_date',
  'country_code',
  'relationship_goals',
  'interest_codes',
];
