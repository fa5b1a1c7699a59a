import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ListView } from '#framework/view/list/ListView';
import { bossLooks } from '#module/trial_boss/BossStore';
import { nextBoss } from '../nextBoss';

/** The next boss, with its skills and its weakness, which help the player to choose a team. */
export class CanyonBossComp extends BaseComponent {
  private readonly ui = this.parts({
    signs: Node,
    bossHead: GameSprite,
    bossName: Label,
    fear: GameSprite,
    fearWords: Label,
    skills: ListView,
  });

  /** Shows the first boss from a wave on. */
  showFrom(wave: number): void {
    const { ui } = this;
    const boss = nextBoss(wave);
    ui.signs.active = boss !== undefined;
    if (!boss) return;
    const { name, fears, fearTag, skills } = bossLooks(boss.hero);
    ui.bossHead.source = boss.icon;
    ui.bossName.string = name;
    ui.fear.source = fearTag;
    ui.fearWords.string = fears;
    ui.skills.setData(skills.map((code) => ({ code, showSkillType: false })));
  }
}
