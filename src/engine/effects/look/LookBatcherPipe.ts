import { type BatchableElement, BatcherPipe, ExtensionType, extensions, type InstructionSet } from 'pixi.js';
import { LookBatcher } from './LookBatcher';
import { LookPipe } from './LookPipe';

/** Replaces the library's own batching: all elements go to one batcher, with the looks in force for them. */
class LookBatcherPipe extends BatcherPipe {
  static override readonly extension = { type: [ExtensionType.WebGLPipes], name: 'batch' } as never;

  override addToBatch(element: BatchableElement & { look?: number }, instructions: InstructionSet): void {
    element.batcherName = LookBatcher.extension.name;
    element.look = LookPipe.current;
    super.addToBatch(element, instructions);
  }
}

extensions.remove(BatcherPipe);
extensions.add(LookBatcher, LookPipe, LookBatcherPipe);
