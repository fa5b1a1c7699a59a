import type { Bone } from '@esotericsoftware/spine-pixi-v8';

/** A bone as the code of screens sees it. */
export class SkeletonBone {
  private shown = true;

  constructor(
    readonly bone: Bone,
    private readonly onChange: () => void,
  ) {}

  get name(): string {
    return this.bone.data.name;
  }

  /** Height in set-up pose, measured from the parent bone. */
  get y(): number {
    return this.bone.data.setupPose.y;
  }

  /** In set-up pose. */
  get scaleY(): number {
    return this.bone.data.setupPose.scaleY;
  }

  /** Off hides what hangs on the bone. */
  get active(): boolean {
    return this.shown;
  }
  set active(value: boolean) {
    this.shown = value;
    this.apply();
    this.onChange();
  }

  /** The runtime switches its bones on by itself when a skin changes. */
  apply(): void {
    this.bone.active = this.shown;
  }
}
