import { GuildBaseView } from './GuildBaseView';

/** A guild screen that is a panel. Adds nothing else to `GuildBaseView`. */
export class GuildBasePanel<D = undefined> extends GuildBaseView<D> {
  override isPanel = true;
}
