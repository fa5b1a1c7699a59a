import type { Bone } from '@esotericsoftware/spine-pixi-v8';

/** A bone as the code of screens sees it. */
export class SkeletonBone {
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

  /** False hides everything that is attached to the bone. */
  get active(): boolean {
    return this.bone.active;
  }
  set active(value: boolean) {
    this.bone.active = value;
    this.onChange();
  }
}
