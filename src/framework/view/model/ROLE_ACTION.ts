/** Animations that every character has. */
export enum ROLE_ACTION {
  /** Stands idle. */
  DJ = 'daiji',
  /** Runs. */
  PB = 'paobu',
  /** Attacks. */
  GJ = 'gongji',
}
