import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { QualifyingModule, QualifyingModuleEventType } from '../QualifyingModule';

/** The player's matches, the newest first. */
export class QualifyingRcordView extends BasePanel {
  override skinName = 'qualifying/prefabs/qualifyingRcordView';
  private readonly ui = this.parts({ recordList: ScrollerListComponent });

  override initRunData(): void {
    this.ui.recordList.setData([]);
  }

  override updateView(): void {
    const records = [...(QualifyingModule.Ins.info?.battleRecordL ?? [])].reverse();
    this.ui.recordList.setData(
      records.map((record) => ({ record })),
      { keepPlace: true },
    );
  }

  override addEvents(): void {
    this.hear(QualifyingModule.Ins, QualifyingModuleEventType.InfoUpdate, () => this.updateView());
    // Others may have challenged the player since.
    QualifyingModule.Ins.refresh();
  }
}
