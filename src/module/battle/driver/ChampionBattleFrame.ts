import { Label } from '#engine/text/Label';
import { RefClass } from '#runtime/ClassUtils';
import { BattleModule } from '../BattleModule';
import { BattleFrame } from './BattleFrame';

/** Frame of the tower's battles, which shows the name of the floor. */
@RefClass
export class ChampionBattleFrame extends BattleFrame {
  override setBattleUUID(uuid: string): void {
    const label = this.root?.find('floorName')?.getComponent(Label);
    if (label) label.string = BattleModule.Ins.getCustomParamsByBattleUUID(uuid)?.args?.title ?? '';
    super.setBattleUUID(uuid);
  }
}
