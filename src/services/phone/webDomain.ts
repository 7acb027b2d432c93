/** A phone files kept passwords under this name. A release that changes it finds none of them again. */
export const WEB_DOMAIN: string = import.meta.env.VITE_WEB_DOMAIN || "app.velmora.invalid";
