export type StreamStartParams = {
  /** "MJPEG" is shown as JPEG pictures, any other as planes. */
  codec: string;
  /** The size that is declared, not the one that is decoded. */
  src: { width: number; height: number };
  /** The relay's host. */
  webIP: string;
  webPort: number;
  /** With the query that names the camera to the relay. */
  webPath: string;
  user: string;
  password: string;
  rtspPort: number;
  rtspPath: string;
  index: number;
  /** The access token. */
  session: string | null;
};

/** In pictures a second. */
export function pictureRateCap(declaredWidth = 0) {
  if (declaredWidth > 4000) return 5;
  return declaredWidth > 2000 ? 10 : 30;
}
