import { Label } from '#engine/text/Label';
import { RefClass } from '#runtime/ClassUtils';
import { BattleModule } from '../BattleModule';
import { BattleFrame } from './BattleFrame';

/** Around the battles of the tower, which tell the floor that is fought for. */
@RefClass
export class ChampionBattleFrame extends BattleFrame {
  override setBattleUUID(uuid: string): void {
    const label = this.root?.find('floorName')?.getComponent(Label);
    if (label) label.string = BattleModule.Ins.getCustomParamsByBattleUUID(uuid)?.args?.title ?? '';
    super.setBattleUUID(uuid);
  }
}
