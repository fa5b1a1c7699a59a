import { strengthText } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ListView } from '#framework/view/list/ListView';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import type { DressedHero } from '#module/hero/HeroDataLoader';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { i18n } from '#runtime/i18n';
import { QualifyingUtils } from '../QualifyingUtils';
import { QualifyingStageItem } from './QualifyingStageItem';

export interface Duelist {
  readonly name: string;
  /** Code of the summoner's skin; 0 for the default one. */
  readonly skin: number;
  /** Level on the ladder; 0 if unknown. */
  readonly level: number;
  readonly fightCap: number;
  readonly heroes: readonly DressedHero[];
}

/** Pictures that alternate during the search for an opponent. */
const FACES = ['person-mage', 'person-elf', 'ninja', 'person-fairy', 'person-genie', 'robot'];
/** Seconds for which each of them shows. */
const FACE_TIME = 0.12;

/** One of the two players of a match. While the opponent is unknown, alternating faces show instead. */
export class DuelistBand extends BaseComponent {
  private readonly ui = this.parts({
    known: Node,
    face: GameSprite,
    figure: RoleSpine,
    badge: QualifyingStageItem,
    duelistName: Label,
    duelistLeague: Label,
    duelistFight: Label,
    heroes: ListView,
  });
  private faceIndex = 0;

  set data(value: Duelist | undefined) {
    const { known, face, figure, badge, duelistName, duelistLeague, duelistFight, heroes } = this.ui;
    this.timers.stop(this.showNextFace);
    known.active = value !== undefined;
    face.node.active = !value;
    duelistName.string = value?.name ?? i18n('寻找对手…');
    if (!value) {
      this.timers.every(FACE_TIME, this.showNextFace);
      this.showNextFace();
      return;
    }
    figure.source = SummonerUtils.getSummonerSkinPath(value.skin);
    figure.play(ROLE_ACTION.DJ, true);
    badge.level = value.level;
    badge.node.active = value.level > 0;
    duelistLeague.string = value.level ? QualifyingUtils.getLevelName(value.level) : '';
    duelistFight.string = strengthText(value.fightCap);
    heroes.setData([...value.heroes]);
  }

  private showNextFace(): void {
    this.ui.face.source = `icon/${FACES[this.faceIndex++ % FACES.length]}`;
  }
}
