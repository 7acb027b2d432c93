import { afterTurns, takeTurn } from "~/services/requestOrder";

// Users, groups and coverage are three views of who may see what, and each editor saves its lists whole.
// An editor that opened while another's save was still under way would start from the state of before, and put it back.
const TURN = "companyAccess";

/** Sends a change of users, groups or coverage after the earlier ones. */
export const changeAccess = <Result>(send: () => Promise<Result>) => takeTurn(TURN, send);

/** Reads once the changes that are under way have ended. */
export const afterAccessChanges = <Result>(read: () => Promise<Result>) => afterTurns(TURN, read);
