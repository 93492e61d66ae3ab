/**
 * The part of the world that the picture of a map shows, in metres and pixels. The origin is the place of its lower
 * left pixel.
 */
export type MapGrid = {
  imageWidth: number;
  imageHeight: number;
  originX: number;
  originY: number;
  /** In metres per pixel. */
  resolution: number;
};
export type WorldPoint = { word_x: number; word_y: number; word_z: number };

const clamp = (value: number, most: number) => Math.max(0, Math.min(value, most));
/** Rounds to tenths of a millimetre. "+ 0" turns -0 into 0. */
const rounded = (value: number) => Number(value.toFixed(4)) + 0;

function checkScale(scale: number) {
  if (scale <= 0) throw new Error("缩放系数必须大于 0");
}

/** Converts a position on the drawn picture. `scale` is the number of layout pixels per pixel of the picture. */
export function convertScreenToWorld(screenX: number, screenY: number, map: MapGrid, scale: number): WorldPoint {
  checkScale(scale);
  const x = clamp(screenX / scale, map.imageWidth - 1);
  const y = clamp(screenY / scale, map.imageHeight - 1);
  return {
    word_x: rounded(map.originX + x * map.resolution),
    word_y: rounded(map.originY + (map.imageHeight - 1 - y) * map.resolution),
    word_z: 0,
  };
}

/** A place outside the map is moved to its edge. */
export function convertWorldToScreen(worldX: number, worldY: number, map: MapGrid, scale: number) {
  checkScale(scale);
  if (map.resolution <= 0) throw new Error("分辨率必须大于 0");
  const x = (worldX - map.originX) / map.resolution;
  const y = map.imageHeight - 1 - (worldY - map.originY) / map.resolution;
  return {
    x: rounded(clamp(x, map.imageWidth - 1) * scale),
    y: rounded(clamp(y, map.imageHeight - 1) * scale),
  };
}

const CIRCLE = 2 * Math.PI;
/** The remainder of a division by `full`. It is never negative, unlike the result of `%`. */
const within = (value: number, full: number) => ((value % full) + full) % full;

/**
 * Converts degrees clockwise from the top of the map into the robot's radians, which are counterclockwise from the
 * right.
 */
export function convertAngleToTheta(angle: number) {
  const theta = within(((90 - within(angle, 360)) * Math.PI) / 180, CIRCLE);
  return theta > Math.PI ? theta - CIRCLE : theta;
}

export const convertThetaToAngle = (theta: number) => within(90 - (theta * 180) / Math.PI, 360);

export const convertThetaToQuaternion = (theta: number) => ({
  qw: Math.cos(theta / 2),
  qx: 0,
  qy: 0,
  qz: Math.sin(theta / 2),
});
