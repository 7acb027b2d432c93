import { combineSlices, configureStore, type Middleware } from "@reduxjs/toolkit";
import { setupListeners } from "@reduxjs/toolkit/query";
import { api } from "./api";
import { cancelDelayedRefreshes } from "./cachePatches";
import { forgetReadsAhead } from "./readAhead";
import { watchRequestOrder } from "./requestOrder";
import { forgetServiceTime } from "./serviceClock";

/** An area adds its own reducer with `rootReducer.inject`; the store knows no area. */
export const rootReducer = combineSlices(api);

/** Empties the request cache, as a change of environment must. */
export const API_RESET = { type: "api/reset" } as const;

const resetOnRequest: Middleware = (storeApi) => (next) => (action) => {
  if ((action as { type?: string }).type !== API_RESET.type) return next(action);
  cancelDelayedRefreshes();
  forgetServiceTime();
  forgetReadsAhead();
  return storeApi.dispatch(api.util.resetApiState());
};

export const store = configureStore({
  reducer: rootReducer,
  // The two checks cost 40 ms for each large answer.
  middleware: (defaults) =>
    defaults({ serializableCheck: false, immutableCheck: false }).concat(resetOnRequest, watchRequestOrder, api.middleware),
  // Mutation arguments hold passwords.
  devTools: false,
});

setupListeners(store.dispatch);

export type AppDispatch = typeof store.dispatch;
