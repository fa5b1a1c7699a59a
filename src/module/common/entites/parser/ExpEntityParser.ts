import { EntityType } from '#proxy/proto/CommonProto';
import { expKinds } from '../expKinds';
import { BaseEntityParser } from './BaseEntityParser';
import { RegisterEntityParser } from './RegisterEntityParser';

@RegisterEntityParser(EntityType.EEntityTypeExp)
export class ExpEntityParser extends BaseEntityParser {
  handleClientReward(): void {
    expKinds[this.entity.code]?.add(this.entity.num ?? 0);
  }

  handleClientCost(): void {
    expKinds[this.entity.code]?.add(-(this.entity.num ?? 0));
  }
}
