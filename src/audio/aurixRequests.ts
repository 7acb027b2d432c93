/** Every request of the audio system is addressed by the device's id. */
export type OfDevice = { deviceId: string };
