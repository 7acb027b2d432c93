/*
 * Adds three read-only queries about a single controller to the shared API: its director, its
 * registration and its running state. Each is cached by device id and carries a tag of its own, so
 * one kind of fact can be read again without the others.
 */
import { api } from "~/services/api";
import { get } from "~/services/requests";

/** `directorDeviceId` is 0 while the director holds no project. */
export type DirectorInfo = { directorInfo?: { osVersion?: string; directorIP?: string; directorDeviceId?: number } };

/**
 * Each level is optional, so a reader must tell a missing answer from a certificate reported as
 * absent.
 */
export type RegistrationInfo = { registrationInfo?: { ClientSideCertExists?: boolean } };

/** `director` is the state of the program that runs the project: "locked", "parsing", "initializing" and others. */
export type KeysteadStatus = { statusInfo?: { director?: string } };

/**
 * The tag types have to be added before the endpoints are injected, because `providesTags` accepts
 * only tags the API knows.
 */
export const controllerFactsApi = api
  .enhanceEndpoints({ addTagTypes: ["keysteadDirectorinfoV1", "keysteadRegistrationinfoV1", "keysteadStatusV1"] })
  .injectEndpoints({
    // The tags carry no device id: invalidating one affects that query for all cached devices.
    endpoints: (build) => ({
      getKeysteadDirectorinfoV1: build.query<DirectorInfo, { deviceId: string }>({
        query: get("v1/keystead/directorinfo"),
        providesTags: ["keysteadDirectorinfoV1"],
      }),
      getKeysteadRegistrationinfoV1: build.query<RegistrationInfo, { deviceId: string }>({
        query: get("v1/keystead/registrationinfo"),
        providesTags: ["keysteadRegistrationinfoV1"],
      }),
      getKeysteadStatusV1: build.query<KeysteadStatus, { deviceId: string }>({
        query: get("v1/keystead/status"),
        providesTags: ["keysteadStatusV1"],
      }),
    }),
  });

/**
 * The lazy hook sends nothing until its trigger is called; the other two fetch when their
 * component mounts.
 */
export const { useGetKeysteadDirectorinfoV1Query, useGetKeysteadStatusV1Query, useLazyGetKeysteadStatusV1Query } = controllerFactsApi;

export const { getKeysteadDirectorinfoV1, getKeysteadRegistrationinfoV1 } = controllerFactsApi.endpoints;
