const bundleName = 'battle';

/** Paths of the pictures and effects of battles. */
export const BattlePathUtils = {
  bundleName,
  getBuffIcon: (name: string) => `${bundleName}/dynamic/buff/${name}`,
  getUIPath: (name: string) => `${bundleName}/ui3/${name}`,
  getSpinePath: (name: string) => `${bundleName}/spine/${name}`,
  getMsgIcon: (name: string) => `${bundleName}/dynamic/msg_icon/${name}`,
  getSkillEffectPath: (name: string) => `battleSkillRes/prefabs/${name}`,
  getSkillConfigPath: () => 'resources/skills/data',
};
