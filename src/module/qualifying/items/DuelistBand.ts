import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ListView } from '#framework/view/list/ListView';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { QualifyingUtils } from '../QualifyingUtils';
import { QualifyingStageItem } from './QualifyingStageItem';

export interface Duelist {
  readonly name: string;
  /** Code of the summoner's skin; 0: his first look. */
  readonly skin: number;
  /** Of the ladder; 0: it isn't known. */
  readonly level: number;
  readonly fightCap: number;
  readonly heroes: readonly { readonly type: number; readonly code: number }[];
}

/** Whom the search comes by, and how long it looks at each. */
const FACES = ['person-mage', 'person-elf', 'ninja', 'person-fairy', 'person-genie', 'robot'];
const GLANCE = 0.12;

/** One of the two who meet. As long as he isn't known, faces go by. */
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
  private timer = 0;
  private seen = 0;

  set data(value: Duelist | undefined) {
    const { known, face, figure, badge, duelistName, duelistLeague, duelistFight, heroes } = this.ui;
    TimeMgr.remove(this.timer);
    this.timer = 0;
    known.active = value !== undefined;
    face.node.active = !value;
    duelistName.string = value?.name ?? i18n('寻找对手…');
    if (!value) {
      this.timer = TimeMgr.callInterval(GLANCE, this.glance, this);
      this.glance();
      return;
    }
    figure.source = SummonerUtils.getSummonerSkinPath(value.skin);
    figure.play(ROLE_ACTION.DJ, true);
    badge.level = value.level;
    badge.node.active = value.level > 0;
    duelistLeague.string = value.level ? QualifyingUtils.getLevelName(value.level) : '';
    duelistFight.string = i18n('战力：${0}', NumberFormatUtils.formatNumStyle1(value.fightCap));
    heroes.dataProvider = [...value.heroes];
  }

  override onDisable(): void {
    super.onDisable();
    TimeMgr.remove(this.timer);
    this.timer = 0;
  }

  private glance(): void {
    this.ui.face.source = `icon/${FACES[this.seen++ % FACES.length]}`;
  }
}
