/** What every character can do, by the names of the animations. */
export enum ROLE_ACTION {
  /** Stands idle. */
  DJ = 'daiji',
  /** Runs. */
  PB = 'paobu',
  /** Attacks. */
  GJ = 'gongji',
}
